/*
 * Runs purchases for real money between the store service and the player's save. InitializeStore
 * registers the products of the game data, Purchase starts a sale, and the store answers through
 * the handlers added in the constructor. A completed purchase goes to Deliver, at once or as soon
 * as a camp session exists; there the transaction is recorded, the goods are handed out, and the
 * save is written before the store is told that the purchase is complete. Products are matched by
 * bundleId throughout, while rewards, metrics and analytics use the config entity's own id.
 */
using System.Collections;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Store;

namespace Quorvel.Shadeforge;

/// <summary>Sells for real money: offers the products of the game data and hands out what was bought.</summary>
public sealed class ShopManager
{
    private readonly IStoreService storeService;
    private readonly LogWriter logger = QVLogger.GetLogWriter(typeof(ShopManager));

    public ShopManager(IStoreService storeService)
    {
        this.storeService = storeService;
        // The handlers are in place before InitializeStore can be called, so no answer of the
        // store goes unheard, including purchases that it delivers right after starting.
        storeService.AddInitializedHandler(OnInitialized);
        storeService.AddInitializeFailedHandler(OnInitializeFailed);
        storeService.AddPurchaseFailedHandler(OnPurchaseFailed);
        storeService.AddPurchaseCompleteHandler(OnPurchaseComplete);
        storeService.AddVerificationCompleteHandler((isVerified, _, _) => logger.Info($"Verification complete: {isVerified}"));
    }

    /// <summary>Comes after every purchase.</summary>
    public event EventHandler? OnStoreUpdate;

    /// <summary>
    /// Reads playerDataEntity directly because PlayerData() throws while there is no player; until
    /// then the answer is false.
    /// </summary>
    public bool hasVIPPass => Contexts.sharedInstance.player.playerDataEntity is { hasVIPBoost: true };

    /// <summary>There is a store. Without one the game offers nothing for money.</summary>
    public bool CanSell => storeService.Initialized;

    private static IEnumerable<ConfigEntity> Products => ConfigManager.GetConfigEntities(ConfigMatcher.IAPConfig);

    /// <summary>Call it once, when the game data is loaded.</summary>
    public void InitializeStore() => storeService.Initialize(
        [.. Products.Select(product => new StoreProductDefinition(product.iAPConfig.bundleId, GetType(product)))]);

    /// <summary>The player waits until the store has answered.</summary>
    public void Purchase(string bundleId)
    {
        // Closed again by OnPurchaseComplete or OnPurchaseFailed, whichever the store calls.
        LoadingPopup.Open();
        storeService.Purchase(bundleId, VerificationType.AsyncVerification);
    }

    /// <summary>
    /// The game data holds the type as text, which must match a name of the enum, case included;
    /// Enum.Parse throws on an unknown one.
    /// </summary>
    private static StoreProductType GetType(ConfigEntity product) => Enum.Parse<StoreProductType>(product.iAPConfig.storeProductType);

    private void OnInitializeFailed(StoreInitializationFailureReason reason)
    {
        // A device without a store is no fault: the rest of the game does not need one.
        if (reason == StoreInitializationFailureReason.PurchasingUnavailable)
        {
            logger.Info("This device has no store");
        }
        else
        {
            ErrorReporting.RecordException("Shop error", reason.ToString());
        }
    }

    /// <summary>
    /// Only logs what the store knows. Subscription details are asked for just those subscriptions
    /// that have a receipt, and nothing is handed out here.
    /// </summary>
    private void OnInitialized(IReadOnlyList<StoreProduct> products)
    {
        logger.Info("Store initialized");
        foreach (var product in products)
        {
            var definition = product.StoreProductDefinition;
            logger.Info(definition.ProductId + " initialized");
            if (definition.StoreProductType == StoreProductType.Subscription && product.HasReceipt)
            {
                var info = storeService.GetSubscriptionInfo(definition.ProductId);
                logger.Info($"Subscription Id: {definition.ProductId} - isSubscribed : {info.IsSubscribed} - ExpireDate {info.SubscriptionExpireDate}");
            }
        }
    }

    /// <summary>
    /// The loading popup closes even when the delivery still has to wait for the camp, so the
    /// player is not held up by it.
    /// </summary>
    private void OnPurchaseComplete(StoreProduct product)
    {
        logger.Info("Purchase complete: " + product.StoreProductDefinition.ProductId);
        LoadingPopup.Dismiss();

        // A store may deliver an earlier purchase before the camp is there to take it.
        if (Contexts.sharedInstance.game.hasCampSession)
        {
            Deliver(product);
        }
        else
        {
            SceneAttachment.AttachRoutine(DeliverInCamp(product));
        }
    }

    private IEnumerator DeliverInCamp(StoreProduct product)
    {
        yield return Wait.Until(() => Contexts.sharedInstance.game.hasCampSession);
        Deliver(product);
    }

    /// <summary>
    /// The store forgets the purchase only when the goods are on the disk, and delivers it again until then. What was handed
    /// out before is known by its transaction.
    /// </summary>
    private void Deliver(StoreProduct product)
    {
        // A repeated delivery whose transaction is known skips the goods and only tries Complete
        // again. A product that the game data does not have is neither handed out nor completed.
        // Listeners of OnStoreUpdate are told in all three cases.
        var player = Contexts.sharedInstance.player.PlayerData();
        if (player.HasTransaction(product.TransactionId))
        {
            Complete(product);
        }
        else if (Products.FirstOrDefault(entity => entity.iAPConfig.bundleId == product.StoreProductDefinition.ProductId) is { } bought)
        {
            // Recorded before the goods are handed out, so a save requested on the way, as
            // PurchaseVipBoost does, already includes the transaction.
            player.AddTransaction(product.TransactionId);
            HandOut(bought);
            Complete(product);
            AnalyticsUtils.SendStoreFunnelEvent("iap", "success", bought.id.value, "shop");
            AnalyticsUtils.SendClaimIAPEvent(product, JsonSerializer.Serialize(bought.iAPConfig.rewardActions ?? []));
            ShowSuccess(bought);
        }

        OnStoreUpdate?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// If the save fails, the purchase stays open at the store. In the same run the next delivery
    /// finds the transaction and only saves again; after a restart from an older save, both the
    /// transaction and the goods are absent, so they are handed out anew.
    /// </summary>
    private void Complete(StoreProduct product)
    {
        if (GameServices.Data.SaveAtOnce())
        {
            storeService.CompletePurchase(product);
        }
    }

    /// <summary>The player has paid, so the goods are in the camp when this returns.</summary>
    private static void HandOut(ConfigEntity product)
    {
        // Only consumables bring something here: the VIP boost extends its time, others run their
        // reward actions. Products of other types are just counted in the metrics.
        if (GetType(product) == StoreProductType.Consumable)
        {
            if (product.id.value == Constants.Shop.VIP_BOOST)
            {
                VIPBoostSystem.PurchaseVipBoost();
            }
            else
            {
                StartRewards(product);
            }
        }

        Contexts.sharedInstance.player.PlayerData().AddPurchasedItem(product.id.value);
        // Runs the started reward actions to their end now, because Deliver saves right afterwards
        // and the save has to contain what they gave.
        ActionSystems.FinishAll();
    }

    /// <summary>
    /// Only starts the actions; HandOut finishes them. A product without reward actions starts
    /// none.
    /// </summary>
    private static void StartRewards(ConfigEntity product)
    {
        var contexts = Contexts.sharedInstance;
        foreach (var action in product.iAPConfig.rewardActions ?? [])
        {
            // Earnings are booked under the product.
            var activator = contexts.game.CreateEntity();
            activator.AddId(product.id.value);
            contexts.action.ExecuteAction(action, new ActionInfoComponent.Info
            {
                activator = activator,
                activatePosition = contexts.game.camera.comp.Position,
                source = "shop",
            });
        }
    }

    private static void ShowSuccess(ConfigEntity product) => ShowMessage(
        "Success",
        GetType(product) == StoreProductType.Subscription ? "Subscription Successful" : "Purchase Successful",
        showCloseButton: false,
        () =>
        {
            // The VIP boost is sold from its own popup, so confirming closes that one too and
            // leads on to the daily goals. Other products just close the message.
            if (product.id.value != Constants.Shop.VIP_BOOST)
            {
                return;
            }

            VIPPassPopup.Dismiss();
            DailyLevelGoalsPopup.Open();
        });

    /// <summary>
    /// The failure is counted for each product with this bundleId. An id that matches none sends no
    /// event, but the player still gets the message.
    /// </summary>
    private void OnPurchaseFailed(string productId, StorePurchaseFailureReason reason)
    {
        foreach (var product in Products.Where(entity => entity.iAPConfig.bundleId == productId))
        {
            AnalyticsUtils.SendStoreFunnelEvent("iap", "fail", product.id.value, "shop");
        }

        LoadingPopup.Dismiss();
        ShowMessage("Purchase Failed", Explain(reason), showCloseButton: true);
        logger.Info("Purchase failed: " + reason);
    }

    /// <summary>The reason's name below helps those whom the player asks for help.</summary>
    private static string Explain(StorePurchaseFailureReason reason)
    {
        const string unreachable = "The store cannot be reached. Check the connection, then try again.";
        // The order of the arms matters: ProductUnavailable on an offline device has to be caught
        // before the plain ProductUnavailable arm. Offline it therefore speaks of the connection,
        // online of a product that is not there right now. Reasons without an arm of their own get
        // the general text.
        var text = reason switch
        {
            StorePurchaseFailureReason.NoInternetConnection => unreachable,
            StorePurchaseFailureReason.ProductUnavailable when !Device.Current.IsOnline => unreachable,
            StorePurchaseFailureReason.PurchasingUnavailable or StorePurchaseFailureReason.AdapterNotInitialized =>
                "There is no store on this device. The grove takes gold.",
            StorePurchaseFailureReason.ProductUnavailable => "The store does not have this right now. Try again later.",
            StorePurchaseFailureReason.UserCancelled => "You changed your mind. That is fine with the gems.",
            StorePurchaseFailureReason.PaymentDeclined => "The payment was declined. Another card may have better manners.",
            StorePurchaseFailureReason.ExistingPurchasePending or StorePurchaseFailureReason.DuplicateTransaction =>
                "The store is still busy with your last purchase. Give it a moment.",
            _ => "The store did not accept the purchase. Try again later.",
        };
        return $"{text}\n<size=32>{reason}</size>";
    }

    private static void ShowMessage(string title, string description, bool showCloseButton, Action? onConfirmed = null) =>
        GenericPopup.Open(new GenericPopupProperties
        {
            title = title,
            description = description,
            showCloseButton = showCloseButton,
            buttons =
            [
                new ButtonData("OK", ButtonColor.Green, () =>
                {
                    // The message goes first, so that whatever onConfirmed opens, such as the
                    // daily goals, comes up after it is gone.
                    GenericPopup.Dismiss();
                    onConfirmed?.Invoke();
                }),
            ],
        });
}
