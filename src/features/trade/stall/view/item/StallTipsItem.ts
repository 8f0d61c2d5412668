/*
 * Turns a report about a stall into texts and shows only the parts that suit its outcome. The
 * flags `end` and `win` decide this: they pick the sentence, the boxes and whether the player can
 * strike back. The numbers are written in all cases, since the hidden boxes keep them out of
 * sight.
 */
import { markup } from '#engine/text/markup';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { pushView } from '#kit/view/tap';
import type { CmdKFStallTip } from '#protocol/net';
import { StallTipsItemUI } from '#ui/stall/item/StallTipsItem';
import { serverTag } from '../../KFStallMgr';
import { showStallPicture } from '../signs';

const RIVAL = '#fd6969';

/** Report about one of the player's stalls: the team's time is over, or a rival attacked the stall. */
export class StallTipsItem extends StallTipsItemUI {
  set dataSource(tip: CmdKFStallTip) {
    const { stallRefId, isKuaFu, end, win, atkPlayerId, atkPlayerName, atkServerId } = tip;
    const name = HtmlTextUtil.color(`${isKuaFu ? serverTag(atkServerId) : ''}${atkPlayerName}`, RIVAL);
    this.lbStallName.text = showStallPicture(this.imgStall, stallRefId);
    // A report that the time is over names no rival. Otherwise the rival's coloured name follows
    // the sentence.
    this.lblName.html = end ? markup`${Language.c121}` : markup`${win ? Language.c123 : Language.c122}${name}`;
    // With `end` alone, only the total shows. With `win` alone, the total and the count show. With
    // neither, the health box takes their place.
    this.boxTotalReward.visible = end || win;
    this.boxCount.visible = win;
    this.boxHp.visible = !end && !win;
    this.btnAttack.visible = !end;
    this.lbTotalReward.text = MathUtil.brief(longToNumber(tip.totalCount));
    this.lblCount.text = MathUtil.brief(longToNumber(tip.count));
    this.lblSurHp.text = `${tip.surHpPercent}%`;
    this.lbldecHp.text = `(-${tip.decHpPercent}%)`;
    // The bar takes a share instead of a percentage, so 45 percent becomes 0.45.
    this.imgProg.value = tip.surHpPercent / 100;
    this.lblLogTime.text = TimerUtils.timeFormat(longToNumber(tip.time));
    this.btnAttack.clickHandler = () => {
      // Closes the reports before the attacker's teams open.
      ViewMgr.it.popByName('StallTipsView');
      pushView(this.btnAttack, 'StallTeamView', [atkPlayerId, isKuaFu]);
    };
  }
}
