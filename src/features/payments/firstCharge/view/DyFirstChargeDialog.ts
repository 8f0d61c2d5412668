import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { PointerEvent } from '#engine/Stage';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { eReceiveStatus } from '#framework/enums/views';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdItemType } from '#protocol/net';
import { DyFirstChargeDialogUI } from '#ui/firstCharge/DyFirstChargeDialog';
import { DyFirstChargeProxy } from '../DyFirstChargeProxy';
import type { DyFirstChargeVO } from '../DyFirstChargeVO';
import { eFirstType, REQUIRED_PAYMENTS } from '../FirstChargeRules';
import { openPurchaseView } from './openPurchaseView';

const { six, eighteen } = eFirstType;
const { canReceive, isReceive, notReceive } = eReceiveStatus;
const SCENES = {
  [six]: ['bg/offerStage/festive.png', 'bg/offerHeap/festive-clothes.png'],
  [eighteen]: ['bg/offerStage/noble.png', 'bg/offerHeap/noble-partners.png'],
} as const;
const PETS: readonly number[] = [CmdItemType.pet, CmdItemType.petFragment];

/** Shows the rewards for a player's first payments, in two tiers, with further rewards on the following days. */
export class DyFirstChargeDialog extends activityPage(
  DyFirstChargeDialogUI,
  CmdEnumActivityType.FirstCharge,
  eOpenRefId.dyFirstCharge,
)<readonly [from: string, tier?: eFirstType] | undefined> {
  private activityId = '';
  private tier = six;
  private day = 1;

  protected override getActivityId(): string {
    return this.activityId;
  }

  protected override listens(): EventHandlers {
    const { DynamicFirstChargeInfoList, DynamicFirstChargeReward, DynamicFirstChargeActiveBc } = CmdCode;
    return onAny([DynamicFirstChargeInfoList, DynamicFirstChargeReward, DynamicFirstChargeActiveBc], this.updateData);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = DyFirstChargeProxy;
    this.activityId = re.findFirstOpenActivity()?.activityId ?? '';
    ui.boxContent.visible = false;
    if (!bindActivity(this, this.activityId)) return;
    ui.img6.on('click', this, () => this.choose(six));
    ui.img18.on('click', this, () => this.choose(eighteen));
    const main = (): ItemVO | undefined => this.main;
    const pet = (): ItemVO | undefined => this.pet;
    for (const [control, item] of [
      ...[ui.figure, ui.imgTalent, ui.btnTips1, ui.btnTips2].map((control) => [control, main] as const),
      ...[ui.boxVehicle, ui.btnTips3].map((control) => [control, pet] as const),
    ])
      control.on('click', this, (tap: PointerEvent) =>
        ItemUtils.showCustomItemDetail(item(), { fromPage: this.mediatorName, tap }),
      );
    ui.btnGoto.clickHandler = (tap: PointerEvent) => void this.act(tap);
    EffectHelper.putAtlasEffect('firstCharge/firstChargeBtnEffect', ui.boxEffect);
    void re.sendFirstChargeInfoList(this.activityId);
  }

  protected override updateUI(): void {
    // Show the first tier by default: a navigation target can pass a second argument that isn't a tier.
    const tier = this.args?.[1];
    if (this.activityId) this.choose(tier === eighteen ? eighteen : six);
  }

  private get record(): DyFirstChargeVO | undefined {
    return DyFirstChargeProxy.re.getDyFirstChargeVO(this.activityId);
  }

  private get mainReward(): ItemVO[] {
    return ItemUtils.design2itemList(this.record?.getFirstChargeRef(this.tier)?.mainReward);
  }

  /**
   * Reward that is shown as a large picture: the outfit in the first tier, the partner in the second. The partner can
   * be at any position in the list of rewards.
   */
  private get main(): ItemVO | undefined {
    const { mainReward, tier } = this;
    const partner = tier === eighteen ? mainReward.find(({ type }) => type === eITEM_TYPE.talent) : undefined;
    return partner ?? mainReward[0];
  }

  private get pet(): ItemVO | undefined {
    return this.mainReward.find(({ type }) => PETS.includes(type));
  }

  private choose(tier: eFirstType): void {
    const { ui } = this;
    this.tier = tier;
    const { main } = this;
    const isSuit = tier === six;
    [ui.imgStage.skin, ui.imgHeap.skin] = SCENES[tier];
    ui.figure.visible = ui.boxTips1.visible = isSuit;
    ui.imgTalent.visible = ui.boxTips2.visible = !isSuit;
    ui.boxVehicle.visible = !isSuit && this.pet !== undefined;
    if (isSuit) void ui.figure.suit(DressUtil.getSuitIdByItemId(main?.itemRefId ?? 0));
    else ui.imgTalent.skin = PathUtil.getPaintingFigure(main?.itemRefId ?? 0);
    ui.btnTips1.label = ui.btnTips2.label = main?.itemName ?? '';
    ui.btnTips3.label = this.pet?.itemName ?? '';
    ui.lbPaid.text = `${Language.local_money_signal}${REQUIRED_PAYMENTS[tier]}`;
    this.updateData();
  }

  /** Refreshes the tabs and selects the first day whose reward isn't claimed yet. */
  private updateData(): void {
    const { ui, record, tier } = this;
    if (!record?.getFirstChargeInfo(tier)) return;
    ui.boxContent.visible = true;
    for (const [tab, one] of [
      [ui.img6, six],
      [ui.img18, eighteen],
    ] as const) {
      tab.lbTitle.text = record.getFirstChargeRef(one)?.name ?? '';
      tab.imgOn.visible = one === tier;
      RPMgr.setIcon(record.isHaveFirstChargeReward(one), tab);
    }
    const { days } = record;
    const { p197, p198, p199 } = Language;
    const next = days.findIndex((day) => record.stateOf(tier, day) !== isReceive);
    bindTabs(ui.tab, days, {
      label: (day) => [p197, p198, p199][day - 1] ?? `${day}`,
      first: next < 0 ? days.length - 1 : next,
      select: (day) => this.showDay(day),
    });
    for (const [index, item] of ui.tab.items.entries())
      RPMgr.setIcon(record.isFirstChargeHaveReward(tier, days[index]!), item);
  }

  private get state(): eReceiveStatus {
    return this.record?.stateOf(this.tier, this.day) ?? notReceive;
  }

  private get isBought(): boolean {
    return this.record?.stateOf(this.tier, 1) !== notReceive;
  }

  private showDay(day: number): void {
    const { ui, record, tier } = this;
    this.day = day;
    const row = day === 1 ? record?.getFirstChargeRef(tier) : record?.getDailyRewardRef(tier, day);
    ui.listItem.array = ItemUtils.design2itemList(row?.reward);
    const { state, isBought } = this;
    const { p200, p201, p202 } = Language;
    const calls = state === canReceive || !isBought;
    ui.btnGoto.label = isBought ? (state === isReceive ? p201 : p200) : p202;
    ui.btnGoto.skin = `ui/kit/button${isBought ? 'Gold' : 'Coral'}.png`;
    ui.btnGoto.gray = !calls;
    RPMgr.setIcon(state === canReceive, ui.btnGoto);
    ui.boxGoEffect.destroyChildren();
    if (calls) EffectHelper.putAtlasEffect('firstCharge/firstChargeEffect', ui.boxGoEffect, { x: 12, y: 1 });
  }

  private async act(tap: PointerEvent): Promise<void> {
    const { activityId, tier, day, state } = this;
    const { re } = DyFirstChargeProxy;
    if (!this.isBought) openPurchaseView(this.mediatorName, tap);
    else if (state === isReceive) gameHooks.showTips(Language.p201);
    else if (state === canReceive)
      await submit<unknown>(this.ui.btnGoto, () =>
        day === 1 ? re.sendFirstChargeReward(activityId, tier) : re.sendFirstChargeDailyReward(activityId, tier, day),
      );
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, this.mediatorName);
  }
}
