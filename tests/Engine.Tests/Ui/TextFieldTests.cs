/*
 * Edits a text field through keys, typed text, an input method and the pointer, then compares
 * text, caret and selection. The constructor builds one field of 300 by 80 in the middle of the
 * screen, holding at most 60 characters. Describe writes the state as a single string in the
 * notation of the key test, so one comparison covers all three. Input is queued on the keyboard
 * and takes effect at the next step, which has to come before the check.
 */
using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Engine.Tests.Ui;

public class TextFieldTests
{
    private readonly Stage stage = new();
    private readonly RectNode root = new("Root");
    private readonly TextField field;

    public TextFieldTests()
    {
        stage.Display.Resize(1125, 2000);
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
        var node = root.AddRect("Field", 300, 80);
        node.Add(new HitArea());
        field = node.Add(new TextField(node.AddRect("Window").Fill(), new TextStyle(FontWeight.Bold, 40), Color.White) { MaxLength = 60 });
    }

    /// <summary>A stroke is the caret; a second one, at the other end of the selection, is a colon. "^" is Shift, "*" a whole word.</summary>
    [Theory]
    [InlineData("spawn tree_4|", "*Left", "spawn |tree_4")]
    [InlineData("spawn |tree_4", "*Left", "|spawn tree_4")]
    [InlineData("|spawn tree_4", "*Right *Right", "spawn tree_4|")]
    [InlineData("spawn tree_4|", "*Backspace", "spawn |")]
    [InlineData("|spawn tree_4", "*Delete", "| tree_4")]
    [InlineData("abc|", "^Left ^Left", "a|bc:")]
    [InlineData("abc|", "^Left ^Left Left", "a|bc")]
    [InlineData("abc|", "^Home Right", "abc|")]
    [InlineData("a|bc", "^End Backspace", "a|")]
    [InlineData("a|bc", "^Right Delete Delete", "a|")]
    [InlineData("abc|", "SelectAll Cut Paste Paste", "abcabc|")]
    [InlineData("abc|", "^Left Copy Home Paste", "c|abc")]
    [InlineData("a👍🏽e\u0301|", "Left Left", "a|👍🏽e\u0301")]
    [InlineData("a👍🏽e\u0301|", "Backspace Backspace", "a|")]
    [InlineData("|", "Left Backspace Delete *Left *Right Copy", "|")]
    public void KeysEditTheText(string before, string keys, string after)
    {
        field.Text = before.Replace("|", "");
        // The stroke is the one mark in the starting text, so its index there is also the caret's
        // index in the text without it.
        field.Caret = before.IndexOf('|');
        field.Focus();
        foreach (var key in keys.Split(' '))
        {
            // Trim takes the marks off the name of the key, and Contains turns them into flags:
            // "^Left" becomes Left with Shift. All keys of a case are queued and handled in order
            // within one step.
            stage.Keyboard.Press(new KeyPress(Enum.Parse<Key>(key.Trim('^', '*')), key.Contains('^'), key.Contains('*')));
        }

        stage.Step(.02f);
        Assert.Equal(after, Describe());
    }

    [Fact]
    public void OnlyTheFieldThatWasPressedIsWrittenIn()
    {
        // Text typed while no field has the focus is dropped, not kept: it must not turn up once
        // the field is pressed.
        stage.Keyboard.Type("lost");
        stage.Step(.02f);
        Assert.Null(stage.Keyboard.TextArea);

        Press(Vector2.Zero);
        // The line break between the words becomes a single space; the control character and the
        // break at the end leave nothing.
        stage.Keyboard.Type("two\r\nlines\a\n");
        stage.Step(.02f);
        Assert.Equal("two lines|", Describe());
        Assert.NotNull(stage.Keyboard.TextArea);

        // This point is far outside the field, which takes the focus away.
        Press(new Vector2(0, 500));
        stage.Keyboard.Type("lost");
        stage.Step(.02f);
        Assert.Equal("two lines", field.Text);
        Assert.Null(stage.Keyboard.TextArea);

        field.Focus();
        // Focus is lost as soon as the node is switched off, with no step between.
        field.Node.Active = false;
        Assert.False(field.IsFocused);
        Assert.Null(stage.Keyboard.TextArea);
    }

    [Fact]
    public void PressesInARowSelectAWordThenEverythingAndADragSelectsWhatItPasses()
    {
        field.Text = "spawn tree";
        // PlaceOf counts from the field's left edge, which lies 150 left of the middle, while
        // Press takes points from the middle.
        var onTree = new Vector2(field.PlaceOf(8) - 150, 0);
        Press(onTree);
        Assert.Equal("spawn tr|ee", Describe());
        Press(onTree);
        Assert.Equal("spawn :tree|", Describe());
        Press(onTree);
        Assert.Equal(":spawn tree|", Describe());

        // A pause of a second ends the row of presses, so the next one sets the caret again
        // instead of going on from the third.
        stage.Step(1f);
        // The drag ends left of the field, which puts the caret at 0 and leaves the other end of
        // the selection at 8, where it began.
        Press(onTree, new Vector2(-400, 0));
        Assert.Equal("|spawn tr:ee", Describe());
    }

    [Fact]
    public void WhatAnInputMethodPutsTogetherIsTextOnlyWhenItIsDone()
    {
        var changes = new List<string>();
        field.Text = "ab";
        field.Caret = 1;
        field.Focus();
        field.Changed += changes.Add;
        stage.Keyboard.Compose("に", 1);
        stage.Keyboard.Compose("にほ", 2);
        stage.Step(.02f);
        Assert.Equal("ab", field.Text);
        Assert.Empty(changes);

        // The empty composition ends the input before the finished text is typed, and Changed is
        // raised once, with the whole new text.
        stage.Keyboard.Compose("", 0);
        stage.Keyboard.Type("日本");
        stage.Step(.02f);
        Assert.Equal("a日本|b", Describe());
        Assert.Equal(["a日本b"], changes);
    }

    [Fact]
    public void TheCaretOfALongTextStaysInSight()
    {
        field.Focus();
        field.Text = new string('m', 80);
        Assert.Equal(60, field.Text.Length);
        // Sixty wide letters do not fit into 300, so the text is shifted until its end shows near
        // the right edge. After widening to 500 the end has to follow the new edge.
        Assert.InRange(field.PlaceOf(60), 250, 300);
        ((RectNode)field.Node).Width = 500;
        stage.Step(.02f);
        Assert.InRange(field.PlaceOf(60), 450, 500);
        field.Caret = 0;
        Assert.Equal(0, field.PlaceOf(0));
        // A text that fits is not shifted, whatever was shown before it.
        field.Text = "m";
        Assert.Equal(0, field.PlaceOf(0));
    }

    private string Describe()
    {
        // The stroke goes in first and moves everything behind it by one. An end behind the caret
        // therefore needs + 1, while a start before it does not: caret 1 with selection 1 to 3 in
        // "abc" gives "a|bc", then "a|bc:".
        var editor = field.Selection;
        var text = field.Text.Insert(field.Caret, "|");
        return editor.Start == editor.End ? text
            : editor.Start == field.Caret ? text.Insert(editor.End + 1, ":")
            : text.Insert(editor.Start, ":");
    }

    /// <summary>
    /// A press without a target still sends a move, to the same point. With a target it is a drag,
    /// and a step after each event keeps them in separate frames.
    /// </summary>
    private void Press(Vector2 from, Vector2? to = null)
    {
        var middle = stage.Display.Size / 2f;
        stage.Step(.02f);
        stage.Pointers.Press(1, middle + from);
        stage.Step(.02f);
        stage.Pointers.Move(1, middle + (to ?? from));
        stage.Step(.02f);
        stage.Pointers.Lift(1, middle + (to ?? from));
        stage.Step(.02f);
    }
}
