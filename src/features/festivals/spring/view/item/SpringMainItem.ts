/*
 * Draws the button of one festival part according to its state, and keeps it current. `show` sets
 * the look and the badge, and `showTime` starts a countdown that calls `show` again when the part
 * opens or ends. Badges of the spring festival itself are attached to the picture as nodes. Those
 * of other features are copied as plain icons, which must be refreshed on each tick.
 */
import { type BadgeOptions, RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { SpringMainItemUI } from '#ui/spring/item/SpringMainItem';
import { festivalPartStateNow, partBadgePath } from '../../festival';
import type { SpringRecord } from '../../SpringProxy';
import { type FestivalPart, type FestivalPartState, festivalDayStart } from '../../SpringRules';

/**
 * Look of the name sign and its letters while the part is open. `CLOSED` is for all other states,
 * both before the opening and after the end.
 */
const OPEN = { skin: 'ui/spring/cjhd_01.png', color: '#fffadf', strokeColor: '#ff5f5e' };
const CLOSED = { skin: 'ui/spring/cjhd_01_1.png', color: '#f3f2eb', strokeColor: '#ceb1af' };
/** Height of the name sign without its text, in pixels. */
const SIGN_ENDS = 100;
const AT_EDGE: BadgeOptions = { callback: (icon) => Object.assign(icon, { right: 45, top: 5 }) };

/**
 * Tells whether a badge lies under the path of the spring festival. Others are copied instead of
 * attached.
 */
const isOurs = (badge: string): boolean => badge.startsWith(RPPathMgr.prePath(eOpenRefId.SpringFestival));

/** Button for one part of the festival in the main view, with the part's state and remaining time. */
export class SpringMainItem extends SpringMainItemUI {
  show(record: SpringRecord, part: FestivalPart): void {
    const { lbTitle, imgPart, imgTitle } = this;
    const state = festivalPartStateNow(record, part);
    // `skin` belongs to the sign, so it is split off; the remaining colors are assigned to the
    // label together.
    const { skin, ...letters } = state === 'open' ? OPEN : CLOSED;
    imgPart.skin = `ui/spring/part_${part.refId}.png`;
    this.gray = state !== 'open';
    lbTitle.text = part.name;
    Object.assign(lbTitle, letters);
    imgTitle.skin = skin;
    // Read after the new text is set, so that the sign fits the name. A label 120 pixels high
    // gives a sign of 100 + 120 = 220.
    imgTitle.height = SIGN_ENDS + lbTitle.height;
    this.showTime(record, part, state);
    const badge = partBadgePath(part);
    // An own badge is attached only while the part is open. Otherwise it is removed, as an earlier
    // drawing may have attached it.
    if (!isOurs(badge)) this.copyBadge(badge, state);
    else if (state === 'open') RPMgr.setNode(imgPart, badge, undefined, AT_EDGE);
    else RPMgr.removeNode(badge, false, imgPart);
    this.clickHandler = (tap) => {
      // Computed again on the tap instead of using the state from the last drawing. Parts that are
      // neither open nor about to open ignore the tap.
      const now = festivalPartStateNow(record, part);
      if (now === 'open') GetWayMgr.it.pushMediatorOfId(part.jumpId, part, tap);
      else if (now === 'soon') UIHelper.showTips(Language.p4);
    };
  }

  /** Copies the wish tree's badge to this button. `RPMgr.setNode` supports at most two controls per badge. */
  private copyBadge(badge: string, state: FestivalPartState): void {
    RPMgr.setIcon(state === 'open' && RPMgr.isShow(badge), this.imgPart, undefined, AT_EDGE);
  }

  /** Shows the state and the remaining time of a festival part. Redraws the button when the part opens or ends. */
  private showTime(record: SpringRecord, part: FestivalPart, state: FestivalPartState): void {
    const { imgClock, lbState, lbTime } = this;
    const start = festivalDayStart(record.activity, part.openDay);
    const end = festivalDayStart(record.activity, part.endDay);
    imgClock.visible = state === 'open';
    // Ends the countdown of an earlier drawing. This must come before the branches, because a part
    // that has ended starts no new one to replace it.
    stopCountdown(this);
    // Redrawing computes the state afresh and starts the next countdown, which takes the button
    // from soon to open and from open to its end.
    const again = (): void => this.show(record, part);
    if (state === 'open') {
      const badge = partBadgePath(part);
      const show = (left: number): void => {
        // Tested on each tick, since the reward day can begin while the part stays open, and no
        // redraw happens then.
        const isPaying = TimerUtils.serverTime >= festivalDayStart(record.activity, part.rewardDay);
        lbState.text = isPaying ? Language.t7 : Language.p180;
        lbTime.text = TimerUtils.leftTime1(left);
        // A copied icon doesn't follow its source, so it is set again with each tick.
        if (!isOurs(badge)) this.copyBadge(badge, state);
      };
      countdown(this, end, show, again);
      return;
    }
    const isSoon = state === 'soon';
    lbTime.text = '';
    lbState.text = isSoon
      ? StringUtil.format(Language.festivalOpens, TimerUtils.format(start, 'MM-dd'))
      : Language.p181;
    // The opening date is a fixed text, so the ticks have nothing to do. The countdown runs just
    // for the redraw at the start.
    if (isSoon) countdown(this, start, () => {}, again);
  }
}
