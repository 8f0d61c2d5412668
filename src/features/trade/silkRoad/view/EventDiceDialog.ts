import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefValue } from '#data/ref/constants';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { showAnswerReward } from '#kit/reward/showReward';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import type { CmdItemVO, CmdSilkRoadDealEventRspMsg, CmdSilkRoadEvent } from '#protocol/net';
import { EventDiceDialogUI } from '#ui/silkRoad/EventDiceDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { SilkRoadUtil } from '../SilkRoadUtil';
import { isBetWon } from '../TradeRules';
import { bindGiveUpButton } from './bindGiveUpButton';

const FACES = [
  'ui/silkRoad/sczl_cdx_01.png',
  'ui/silkRoad/sczl_cdx_02.png',
  'ui/silkRoad/sczl_cdx_03.png',
  'ui/silkRoad/sczl_cdx_04.png',
  'ui/silkRoad/sczl_cdx_05.png',
  'ui/silkRoad/sczl_cdx_06.png',
];
/** Y position of the lifted dice cup, and duration of the lift in milliseconds. */
const [LIFTED, LIFT_MS] = [-150, 1000];

/** Event on the road: the player bets on whether two dice under a cup show more than six. */
export class EventDiceDialog extends view(EventDiceDialogUI)<readonly [event: CmdSilkRoadEvent]> {
  /** The player's bet: true for more than six, null before it is placed. */
  private isBig: boolean | null = null;
  private isRolled = false;
  /** Reward that hasn't been shown yet. */
  private won: readonly CmdItemVO[] = [];

  protected override onInitUI(): void {
    const [event] = this.args;
    const { ui } = this;
    const row = SilkRoadRefMgr.it.getWeightRef(event.eventRefId);
    const [stake] = this.stake;
    ui.lbName.text = SilkRoadRefMgr.it.getTypeRef(row?.type ?? 0)?.name ?? '';
    ui.lbDesc.text = row?.desc ?? '';
    ui.viewRes.visible = ui.boxStake.visible = stake !== undefined;
    ui.viewRes.dataSource = stake?.itemRefId ?? 0;
    ui.stake.show(stake ?? null);
    ui.btnDice.gray = true;
    ui.boxResult.visible = ui.imgSelectBig.visible = ui.imgSelectSmall.visible = false;
    ui.boxBig.clickHandler = () => this.bet(true);
    ui.boxSmall.clickHandler = () => this.bet(false);
    ui.btnDice.clickHandler = () => void this.roll();
    bindGiveUpButton(this, ui.btnGiveUp, event);
  }

  private get stake() {
    return ItemUtils.design2itemList(getConstantRefValue('SILK_ROAD_RANDOM_LUCK_EVENT_COST'));
  }

  private bet(isBig: boolean): void {
    if (this.isRolled) {
      UIHelper.showTips(Language.w214);
      return;
    }
    this.isBig = isBig;
    this.ui.imgSelectBig.visible = isBig;
    this.ui.imgSelectSmall.visible = !isBig;
    this.ui.btnDice.gray = false;
  }

  private async roll(): Promise<void> {
    const [{ eventUniqueId }] = this.args;
    const { isBig, ui } = this;
    if (isBig === null) {
      UIHelper.showTips(Language.y70);
      return;
    }
    if (!ItemUtils.checkAndShowConsumeEnough(this.stake)) return;
    const send = () => SilkRoadProxy.re.sendSilkRoadDealEvent(eventUniqueId, { moreAndLess: isBig });
    const answer = await submit(ui.btnDice, send);
    if (answer && ui.destroyed) showAnswerReward(answer);
    else if (answer) this.show(answer, isBig);
  }

  private show({ dice, reward }: CmdSilkRoadDealEventRspMsg, isBig: boolean): void {
    const { ui } = this;
    this.isRolled = true;
    this.won = reward;
    ui.boxButtons.visible = ui.btnGiveUp.visible = ui.boxStake.visible = false;
    const { left, right } = dice!;
    ui.imgDice1.skin = FACES[left - 1] ?? '';
    ui.imgDice2.skin = FACES[right - 1] ?? '';
    const done = () => this.showResult(isBetWon(isBig, { left, right }));
    tween(ui.imgDice, { y: LIFTED, alpha: 0 }, LIFT_MS, { ease: ease.circOut, done });
  }

  /** Shows the reward of the dice game, and a text that says whether the player won the bet. */
  private showResult(hasWon: boolean): void {
    const { boxResult, lbResult, imgReward, lbReward } = this.ui;
    this.showPendingReward();
    const row = SilkRoadUtil.getRewardRef(this.args[0]);
    const [item] = ItemUtils.design2itemList(hasWon ? row?.reward : row?.reward1);
    if (!item) return;
    boxResult.visible = true;
    lbResult.text = StringUtil.format(hasWon ? Language.y89 : Language.y88, item.itemName);
    lbResult.color = hasWon ? colour.good : colour.bad;
    imgReward.skin = item.getItemIcon();
    lbReward.text = item.getBriefCount();
  }

  /** Shows the reward once. Also called on closing, in case the player leaves before the cup is lifted. */
  private showPendingReward(): void {
    const { won: reward } = this;
    this.won = [];
    if (reward.length > 0) showAnswerReward({ reward });
  }

  protected override onClose(): void {
    this.showPendingReward();
  }
}
