/*
 * Shows a rival's team with its stall, partners, power and income, and leads to an attack on it.
 * The team comes in one of two message types, for a street or for the night market, and the setter
 * tells them apart by class. This decides where the partners' ids are read and what the button
 * opens: the stall's details for a street, or the attack dialog through `challenge`.
 */
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { pushView } from '#kit/view/tap';
import { CmdKFStallTeamInfo, type CmdStallBattleInfo } from '#protocol/net';
import { StallcounterattackItemUI } from '#ui/stall/item/StallcounterattackItem';
import { KFStallMgr } from '../../KFStallMgr';
import { StallProxy } from '../../StallProxy';
import { canTakePlace, openStallChallenge } from '../kfItem/showPlace';
import { showStallPicture } from '../signs';

/** Stall that a rival holds, with a button to attack it. */
export class StallcounterattackItem extends StallcounterattackItemUI {
  set dataSource(team: CmdStallBattleInfo | CmdKFStallTeamInfo) {
    const { re } = StallProxy;
    // `CmdKFStallTeamInfo` has to be imported as a value for this check, while the other message
    // is needed only as a type.
    const isNight = team instanceof CmdKFStallTeamInfo;
    const partners = isNight ? team.talents.map(({ talentRefId }) => talentRefId) : team.talentRefId;
    this.lbStallName.text = showStallPicture(this.imgStall, team.stallRefId);
    this.lbPower.text = MathUtil.brief(longToNumber(team.power));
    this.lbReward.text = `${MathUtil.brief(re.getARPM(team))}/${Language.p150}`;
    // The list's cells take objects, so each id is wrapped in one.
    this.listBattleTalent.array = partners.map((id) => ({ id }));
    // The income so far grows while the view is open, so it is refreshed together with the time
    // left.
    countdown(this, longToNumber(team.endTime), (left) => {
      this.lbLastTime.text = TimerUtils.leftTime(left);
      this.lbTotalReward.text = MathUtil.brief(re.getCurRewardCount(team));
    });
    this.btnAttack.clickHandler = () => {
      if (isNight) this.challenge(team);
      else pushView(this.btnAttack, 'StallDetailsView', [team.stallRefId]);
      ViewMgr.it.popByName('StallTeamView');
    };
  }

  /** Opens the attack dialog for the rival's place. Another guild's stall is always attacked at its first place. */
  private challenge({ stallRefId, index }: CmdKFStallTeamInfo): void {
    // An unknown stall counts as one without places, in which case no dialog opens.
    const places = (KFStallMgr.it.getStallVOByRefId(stallRefId)?.stallList ?? []).filter(canTakePlace);
    // Prefers the place that the rival holds. If that was index 3 and only the places with index 1
    // and 2 can be taken, the first of these in the list is used.
    const place = places.find(({ stallPointVO }) => stallPointVO.index === index) ?? places[0];
    if (place) openStallChallenge(this.btnAttack, place);
  }
}
