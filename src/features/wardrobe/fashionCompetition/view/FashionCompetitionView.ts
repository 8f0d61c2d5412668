import { RPMgr } from '#data/redpoint/RPMgr';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { DressType } from '#features/wardrobe/dress/DressUtil';
import { runContest } from '#features/wardrobe/dress/runContest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { parseRankRange } from '#framework/util/parseRankRange';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { FashionCompetitionViewUI } from '#ui/fashionCompetition/FashionCompetitionView';
import { fashionCompetitionCtrl } from '../badges';
import { FashionCompetitionProxy } from '../FashionCompetitionProxy';
import { FashionCompetitionRewardRefMgr } from '../FashionCompetitionRefs';

const { FC_JOIN_BTN, FC_TAKE_FRIEND, FC_TO_LIKE_BTN } = RPPath;
const [MONDAY, SUNDAY] = [1, 7] as const;

/** Main view of the fashion competition, with the theme of the round and the player's entry. */
export class FashionCompetitionView extends view(FashionCompetitionViewUI, eOpenRefId.FashionCompetition) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.FashionCompetitionInfo, CmdCode.FashionCompetitionDress], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { btnJoin, btnToLike, btnLikeFriend, btnRank, btnRankReward, btnShop } = ui;
    btnShop.visible = !gameHooks.hideRecharge();
    btnJoin.clickHandler = () => this.join();
    btnToLike.clickHandler = () => this.like();
    btnLikeFriend.clickHandler = () => {
      if (checkLikesOpen()) pushView(btnLikeFriend, 'FashionCompetitionRankView', [2, ...this.heading]);
    };
    btnRank.clickHandler = () => pushView(btnRank, 'FashionCompetitionRankView', [1, ...this.heading]);
    btnRankReward.clickHandler = () =>
      pushView(btnRankReward, 'CommonSimpleRankRewardDialog', [null, rankRewardRows()]);
    btnShop.clickHandler = (tap) => GetWayMgr.it.pushMediatorOfId(eGetWayType.COLOURED_GLAZE, undefined, tap);
    RPMgr.setNode(btnJoin, fashionCompetitionCtrl.path(FC_JOIN_BTN));
    RPMgr.setNode(btnToLike, fashionCompetitionCtrl.path(FC_TO_LIKE_BTN));
    RPMgr.setNode(btnLikeFriend, fashionCompetitionCtrl.path(FC_TAKE_FRIEND));
    void FashionCompetitionProxy.re.sendCmdFashionCompetitionInfoReqMsg();
  }

  private get heading(): readonly [round: number, title: string, time: string] {
    const { lbTime, titleName } = this.ui;
    return [FashionCompetitionProxy.re.round?.round ?? 0, titleName.text, lbTime.text];
  }

  protected override updateUI(): void {
    const { lbTime } = this.ui;
    const { re } = FashionCompetitionProxy;
    const { round } = re;
    const isOpen = re.isActivityTime() && round !== null;
    if (isOpen) this.setTitle(round.title);
    lbTime.text = Language.fc01 + (isOpen ? `${dayText(MONDAY)}-${dayText(SUNDAY)}` : Language.p623);
    this.showEntry();
  }

  /** Shows the player's entry or, if there is none, the outfit that the player wears. */
  private showEntry(): void {
    const { boxFemale, btnJoin, lbScore } = this.ui;
    const { re } = FashionCompetitionProxy;
    const clothes = re.isJoinActivity() ? re.getFcDressClothes() : DressProxy.re.getDressClothes();
    lbScore.text = `${Language.fc02}: ${longToNumber(re.getFcInfo()?.baseInfo?.score) || '-'}`;
    btnJoin.label = re.isJoinActivity() ? Language.fc04 : Language.fc03;
    DressHelper.putModelWithClothes(boxFemale, clothes, null, true);
  }

  private join(): void {
    const { re } = FashionCompetitionProxy;
    const { round } = re;
    if (!re.isActivityTime() || !round) return;
    re.loginRpJoinShow = false;
    // Returning null closes the dressing room without a verdict: the ranking is only final at the end of the week.
    void runContest({ type: DressType.Fc, from: this.mediatorName, extra: round.round }, async (clothes) => {
      await re.sendCmdFashionCompetitionDressReqMsg(clothes);
      return null;
    });
  }

  private like(): void {
    const { re } = FashionCompetitionProxy;
    if (!re.isActivityTime() || !checkLikesOpen()) return;
    re.loginRpLikeShow = false;
    pushView(this.ui.btnToLike, 'FashionCompetitionLikeView', [re.round!.round]);
  }
}

/** Returns whether players can already like entries. If not, shows a message with the start time. */
function checkLikesOpen(): boolean {
  const { can, tips } = FashionCompetitionProxy.re.canToLikeOther();
  if (!can) gameHooks.showTips(tips);
  return can;
}

function dayText(weekday: number): string {
  const day = TimerUtils.formatTimeWeekly(TimerUtils.serverTime, weekday);
  return TimerUtils.format(day, `MM${Language.p45}dd${Language.p46}`);
}

const rankRewardRows = () =>
  FashionCompetitionRewardRefMgr.it
    .getRefs()
    .map(({ rank, reward }) => ({ name: StringUtil.format(Language.p508, parseRankRange(rank).label), reward }));
