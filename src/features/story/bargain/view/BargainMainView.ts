import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { getConstantRefNumber } from '#data/ref/constants';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { tween } from '#engine/Tween';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { JudgeColor } from '#framework/enums/colours';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { UIHelper } from '#kit/UIHelper';
import { bindPager } from '#kit/view/bindPager';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BargainMainViewUI } from '#ui/bargain/BargainMainView';
import { BargainProxy } from '../BargainProxy';
import { BargainRefMgr, type BargainStageRef } from '../BargainRefMgr';
import { GRADE_S, GRADE_SS } from '../BargainRules';
import { buyProposals, proposalCount } from '../proposals';
import { GRADE_SEALS } from '../seals';

const { acquisition, acquisitionQuick, bargainAuto } = eOpenRefId;
const AUTO = 'BargainOneKey';
/** Key for the "new" badge on the option to negotiate automatically, see `newFeatureBadge`. */
const AUTO_TIP = 'BargainAuto';
/** Number of locked deals that the player can already look at, after the newest unlocked one. */
const AHEAD = 2;
const FADE_MS = 175;
/** Pause between two confirmation dialogs, so that the first one can close. */
const PAUSE_MS = 200;

/** Shows the deals of the negotiation game, one per page, and starts negotiations. */
export class BargainMainView extends view(BargainMainViewUI, acquisition) {
  private row!: BargainStageRef;
  private ladder!: { go(row: BargainStageRef): void };

  protected override listens(): EventHandlers {
    const { BargainStageList, BargainFinish, BargainOneKeyPass, ItemBc, FuncOpenBc, VipBuyModuleChallengeCount } =
      CmdCode;
    return {
      ...onAny([BargainStageList, BargainFinish, BargainOneKeyPass], this.updateUI),
      ...onAny([ItemBc, FuncOpenBc, VipBuyModuleChallengeCount, NotifyName.FIGHT_ATTR_CHANGE], this.showActions),
      [NotifyName.BargainUnlock]: () => {
        const next = BargainRefMgr.it.getStage(this.row.refId + 1);
        if (next) this.ladder.go(next);
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = BargainProxy;
    this.setTitle(Language.p857);
    this.ladder = bindPager(
      ui,
      () => BargainRefMgr.it.getStages().slice(0, re.getLevelList().length + AHEAD),
      (row) => this.turnTo(row),
    );
    ui.listReward.renderHandler = (box: ItemBox, index: number) =>
      showMinGrade(box, ui.listReward.getItem(index)!.count);
    ui.btnNewest.clickHandler = () => {
      re.idx = 0;
      this.updateUI();
    };
    ui.btnStart.clickHandler = () => this.begin();
    ui.btnQuick.clickHandler = () => this.sweepPrevious();
    ui.tickAuto.bind({ get: () => CommonProxy.re.getJson(AUTO, false), set: (on) => this.switchAuto(on) });
    if (gameHooks.functionClosed(bargainAuto)) UIHelper.addVipUnlockItem(ui.tickAuto, bargainAuto);
    void re.sendBargainStageList();
    if (re.getCurStage() > 0) void re.sendBargainIntoStage(re.getCurStage());
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid64, this.ui.btnStart);
  }

  /** Shows the deal that the player viewed last, or the newest one. */
  protected override updateUI(): void {
    const { re } = BargainProxy;
    re.idx ||= re.getLevelList().length;
    const row = BargainRefMgr.it.getStage(re.idx);
    if (row) this.ladder.go(row);
  }

  protected override onClose(): void {
    RPMgr.removeNode(RPPathMgr.p2(RPPathMgr.prePath(acquisition), 'reward'));
  }

  private turnTo(row: BargainStageRef): void {
    const { ui } = this;
    const isNext = this.row && this.row !== row;
    this.row = row;
    BargainProxy.re.idx = row.refId;
    if (!isNext) {
      this.showStage();
      return;
    }
    // Block taps during the transition.
    ui.mouseEnabled = false;
    const done = (): void => {
      ui.mouseEnabled = undefined;
    };
    const comeBack = (): void => {
      this.showStage();
      tween(ui.boxStage, { alpha: 1 }, FADE_MS, { done });
    };
    tween(ui.boxStage, { alpha: 0 }, FADE_MS, { done: comeBack });
  }

  private showStage(): void {
    const { ui, row } = this;
    const star = BargainProxy.re.getLevelStar(row.refId);
    ui.imgGround.skin = PathUtil.getBargain(row.bg2);
    ui.imgPerson.skin = PathUtil.getPaintingLargeBase(BargainRefMgr.it.getFace(row, star >= GRADE_S ? star : 1));
    ui.lbName.text = row.name;
    ui.lbDesc.text = row.desc;
    ui.imgStar.skin = GRADE_SEALS[star - 1] ?? '';
    ui.boxNoStar.visible = star < 1;
    ui.lbReward.text = Language.w112;
    ui.listReward.array = ItemUtils.design2itemList(row.previewReward);
    ui.lbRecommend.text = MathUtil.brief(row.recommendPower);
    ui.btnNewest.visible = row.refId !== BargainProxy.re.getLevelList().length;
    this.showActions();
  }

  private get isStrong(): boolean {
    return FightUtil.getTotalTalentPower() >= this.row.recommendPower;
  }
  private get isQuickOpen(): boolean {
    const isVip = GlobalData.player.vipLevel >= getConstantRefNumber('AcquisitionQuickNeedVipLevel');
    return isVip || OpenMgr.checkOpenId(acquisitionQuick);
  }
  /**
   * Whether the start button finishes the deal instantly, which is only possible for the last deal. Every other deal
   * can be finished instantly from the next deal's page, with the quick button.
   */
  private get canSweepLast(): boolean {
    const { re } = BargainProxy;
    const { refId } = this.row;
    const isLast = refId === re.getLevelTotalCount();
    return isLast && re.getLevelStar(refId - 1) >= GRADE_SS && this.isQuickOpen && re.isLevelOpen(refId);
  }
  private get isAutoPass(): boolean {
    return this.isStrong && OpenMgr.checkOpenId(bargainAuto) && CommonProxy.re.getJson(AUTO, false);
  }

  private showActions(): void {
    const { ui, row } = this;
    if (!row) return;
    const { re } = BargainProxy;
    const { refId } = row;
    const canQuick = !this.quickObstacle();
    ui.lbPower.text = MathUtil.brief(FightUtil.getTotalTalentPower());
    ui.lbPower.color = ui.lbRecommend.color = JudgeColor(this.isStrong);
    ui.btnStart.label = this.canSweepLast ? Language.w162 : this.isAutoPass ? Language.w258 : Language.w163;
    ui.btnStart.gray = !re.getLevel(refId);
    ui.btnQuick.gray = !canQuick;
    RPMgr.setIcon(canQuick && refId - 1 === re.findLast5starStage(), ui.btnQuick);
    RPMgr.setIcon(re.canStartLastBargainVo()?.stageRefId === refId, ui.btnStart);
    this.showAuto();
  }

  private showAuto(): void {
    const { tickAuto, lbAuto } = this.ui;
    const isOpen = OpenMgr.checkOpenId(bargainAuto);
    const reason = FunctionOpenRefMgr.it.getFunctionOpenRefById(bargainAuto)?.desc ?? '';
    tickAuto.visible = !gameHooks.hideRecharge();
    tickAuto.refresh();
    lbAuto.visible = tickAuto.visible;
    lbAuto.text = isOpen ? Language.bargainAutoOpen : reason;
    lbAuto.color = isOpen ? '#57a74f' : '#ea4d49';
    if (this.isStrong) newFeatureBadge.show(tickAuto, bargainAuto, AUTO_TIP);
  }

  private async switchAuto(on: boolean): Promise<void> {
    if (on && !OpenMgr.checkTipsOpen(bargainAuto)) return;
    const { tickAuto } = this.ui;
    if (this.isStrong && OpenMgr.checkOpenId(bargainAuto)) newFeatureBadge.hide(tickAuto, AUTO_TIP);
    await submit(tickAuto, () => CommonProxy.re.sendPlayerAppendInfoSave(AUTO, JSON.stringify(on)));
    if (!tickAuto.destroyed) this.showActions();
  }

  private begin(): void {
    const { row } = this;
    const { re } = BargainProxy;
    const { btnStart } = this.ui;
    if (this.canSweepLast) this.askCount(row.refId);
    else if (row.preStageRefId > 0 && re.getLevelStar(row.preStageRefId) < GRADE_S) gameHooks.showTips(Language.p860);
    else if (!re.getLevel(row.refId)) gameHooks.showTips(Language.p861);
    else if (proposalCount() === 0) buyProposals();
    else if (this.isAutoPass) void submit(btnStart, () => re.sendBargainOneKeyPass(row.refId));
    else if (Global.isFunGuide) this.enter();
    else this.askLineUp();
  }

  private enter(): void {
    const { refId } = this.row;
    void submit(this.ui.btnStart, () => BargainProxy.re.sendBargainIntoStage(refId));
  }

  private askLineUp(): void {
    const places = GlobalData.player.playerLevelRef?.maxTalentNum ?? 0;
    const { re } = TalentProxy;
    const hasRoom = re.getTypeTalentInfoVOs(true).length < places && re.getTypeTalentInfoVOs(false).length > 0;
    const goOn = (): void => this.askPower();
    if (hasRoom) UIHelper.showConfirmView(Language.p862, () => this.ui.timer(PAUSE_MS, goOn));
    else goOn();
  }

  private askPower(): void {
    if (this.isStrong) this.enter();
    else UIHelper.showConfirmView(Language.p863, () => this.enter());
  }

  /**
   * Returns null if the player can instantly finish the previous deal. Otherwise returns a callback that shows the
   * reason or, if the player has no proposals, offers to buy some.
   */
  private quickObstacle(): (() => void) | null {
    const { re } = BargainProxy;
    const before = this.row.refId - 1;
    const tell = (reason: string) => () => gameHooks.showTips(reason);
    if (before < 1) return tell(Language.w159);
    if (!this.isQuickOpen) return tell(OpenMgr.checkOpen(acquisitionQuick));
    if (!re.isLevelOpen(before)) {
      return tell(StringUtil.format(Language.p858, BargainRefMgr.it.getStage(before)?.targetLevel));
    }
    if (proposalCount() === 0) return buyProposals;
    return re.getLevelStar(before) < GRADE_SS ? tell(Language.p859) : null;
  }

  private sweepPrevious(): void {
    const instead = this.quickObstacle();
    const before = this.row.refId - 1;
    if (instead) instead();
    else if (this.isStrong) UIHelper.showConfirmView(Language.w161, () => this.askCount(before));
    else this.askCount(before);
  }

  private askCount(stage: number): void {
    const { btnQuick } = this.ui;
    if (proposalCount() === 0) {
      buyProposals();
      return;
    }
    const sweep = (count: number): void =>
      void submit(btnQuick, () => BargainProxy.re.sendBargainFastFinish(stage, count));
    pushView(btnQuick, 'AcquisitionQuickCountView', [proposalCount(), sweep]);
  }
}

/**
 * Labels an item in the reward preview with the lowest grade that wins the item. The design tables store that grade as
 * `count`.
 */
function showMinGrade(box: ItemBox, count: number): void {
  const since = [Language.p893, Language.p894, Language.p895, Language.w213][count - 1];
  if (since) box.setCustomCountStr(since);
}
