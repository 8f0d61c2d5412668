import { Badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { GuildPublicityProxy } from './GuildPublicityProxy';
import { GuildPublicityState } from './PublicityRules';

const { GuildPublicityInfo, GuildPublicityTypeChoose, GuildPublicityStart, GuildPublicityCoChoose } = CmdCode;

/** Whether the player can join today's publicity campaign or make another trip. */
function canTakePart(): boolean {
  const { re } = GuildPublicityProxy;
  const { guildPublicityState: state } = re;
  return state === GuildPublicityState.NO_START || (state === GuildPublicityState.DOING && re.hasCount());
}

class PublicityBadges extends Badges {
  /** Requests the publicity data immediately, so that the badges appear before the player opens the guild's view. */
  override init(): void {
    super.init();
    void GuildPublicityProxy.re.sendGuildPublicityInfo();
  }
}

export const guildPublicityCtrl = new PublicityBadges({
  fnId: eOpenRefId.guildPublicity,
  below: () => RPPathMgr.prePath(eOpenRefId.guild),
  on: [
    GuildPublicityInfo,
    GuildPublicityTypeChoose,
    GuildPublicityStart,
    GuildPublicityCoChoose,
    CmdCode.GuildPublicityInfoChangeBc,
    CmdCode.PlayerGuildPublicityInfoBc,
  ],
  // Check the badges after each change of the player's items: publicity trips cost items, and operators can change
  // which ones.
  bag: true,
  lights: { publicity: canTakePart, btnStart: canTakePart },
});
