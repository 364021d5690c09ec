/*
 * Registers one picture per supported language, each a grid of the example dialogs of
 * ComplianceService. Build runs when a picture is set up, not at registration, and switches the
 * translation before it makes any dialog.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Compliance;

namespace Quorvel.Shadeforge;

/// <summary>All dialogs about privacy on one sheet for each language, so that a text that does not fit is seen.</summary>
public static class ComplianceGallery
{
    private const int Columns = 3;
    /// <summary>
    /// Three columns and four rows hold twelve dialogs; a thirteenth would get the height 1 - 4.5 /
    /// 4 = -.125, below the sheet.
    /// </summary>
    private const int Rows = 4;

    public static void Register()
    {
        foreach (var language in Enum.GetValues<SupportedLanguage>())
        {
            Gallery.Add("privacy/" + language, stage => Build(stage, language), afterSeconds: .5f);
        }
    }

    private static void Build(Stage stage, SupportedLanguage language)
    {
        Translator.SwitchTranslation(language);
        var sheet = new RectNode("Sheet");
        sheet.Add(new UiCanvas());
        var examples = new ComplianceService(new ComplianceOptions { SkipsConsent = false }).CreateExamples().ToList();
        for (var i = 0; i < examples.Count; i++)
        {
            var place = sheet.AddRect("Place", 1125f, 2436f);
            // Anchors are the centre of a grid cell, counted from the top: i = 4 is column 1, row
            // 1, so (.5, .625).
            place.AnchorMin = place.AnchorMax = new Vector2(((i % Columns) + .5f) / Columns, 1f - (((i / Columns) + .5f) / Rows));
            place.Scale = new Vector2(1f / Columns);
            DialogView.Build(place, examples[i], static _ => { }, LegalPages.Open);
        }

        sheet.Parent = stage.Root;
    }
}
