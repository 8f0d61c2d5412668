import type { TargetPlayer } from '#features/people/chat/pranks';
import { Hour } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanPowersUI } from '#ui/spokesman/item/SpokesmanPowers';
import { SpokesmanProxy } from '../../SpokesmanProxy';
import { PenaltyType, penaltyDuration } from '../../SpokesmanRules';

const { SpokesmanInfo, SpokesmanPermissionBc, SpokesmanPermissionCancelBc, SpokesmanRestriction, SpokesmanShutup } =
  CmdCode;

/** Buttons with which the spokesman imposes and lifts penalties on a player. */
export class SpokesmanPowers extends SpokesmanPowersUI {
  private target: TargetPlayer = { playerId: 0, name: '' };

  constructor() {
    super();
    this.btnBanned.clickHandler = () => this.turn(PenaltyType.mute);
    this.btnBidden.clickHandler = () => this.turn(PenaltyType.restriction);
    AppFacade.it.listen(
      this,
      onAny(
        [SpokesmanInfo, SpokesmanShutup, SpokesmanRestriction, SpokesmanPermissionBc, SpokesmanPermissionCancelBc],
        this.refresh,
      ),
    );
  }

  show(target: TargetPlayer): void {
    this.target = target;
    this.refresh();
  }

  private isUnder(power: PenaltyType): boolean {
    const { getBannedChatTime, getBannedRestrictionTime } = SpokesmanProxy.re.infoVO;
    return (power === PenaltyType.mute ? getBannedChatTime : getBannedRestrictionTime)(this.target.playerId) > 0;
  }

  private refresh(): void {
    const { dailyShutupCount, dailyRestrictionCount } = SpokesmanProxy.re.infoVO;
    this.labChat.text = this.isUnder(PenaltyType.mute) ? Language.x150 : Language.x149;
    this.lbMutes.text = StringUtil.format(Language.powersLeft, dailyShutupCount);
    this.labCommunication.text = this.isUnder(PenaltyType.restriction) ? Language.x152 : Language.x151;
    this.lbRestrictions.text = StringUtil.format(Language.powersLeft, dailyRestrictionCount);
  }

  private turn(power: PenaltyType): void {
    const { playerId, name } = this.target;
    const { infoVO, sendSpokesmanPermissionCancel, sendSpokesmanRestriction, sendSpokesmanShutup } = SpokesmanProxy.re;
    const [button, left, question, lifting, send] =
      power === PenaltyType.mute
        ? [this.btnBanned, infoVO.dailyShutupCount, Language.x145, Language.x147, sendSpokesmanShutup]
        : [this.btnBidden, infoVO.dailyRestrictionCount, Language.x146, Language.x148, sendSpokesmanRestriction];
    if (this.isUnder(power)) {
      UIHelper.showConfirmView(StringUtil.format(lifting, name), () =>
        submit(button, () => sendSpokesmanPermissionCancel(playerId, power)),
      );
    } else if (left <= 0) gameHooks.showTips(Language.z18);
    else {
      const words = StringUtil.format(question, name, penaltyDuration(power) / Hour);
      UIHelper.showConfirmView(words, () => submit<unknown>(button, () => send(playerId)));
    }
  }
}
