import { Badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { GuildPublicityProxy } from './GuildPublicityProxy';
import { GuildPublicityState } from './PublicityRules';

const { GuildPublicityInfo, GuildPublicityTypeChoose, GuildPublicityStart, GuildPublicityCoChoose } = CmdCode;

/** She can choose her way, or go once more. */
function isCalled(): boolean {
  const { re } = GuildPublicityProxy;
  const { guildPublicityState: state } = re;
  return state === GuildPublicityState.NO_START || (state === GuildPublicityState.DOING && re.hasCount());
}

class PublicityBadges extends Badges {
  /** They light before she comes to the guild. */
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
  // What a run costs is up to the operators.
  bag: true,
  lights: { publicity: isCalled, btnStart: isCalled },
});
