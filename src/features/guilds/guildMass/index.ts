import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { guildMassCtrl } from './badges';
import { GuildMassProxy } from './GuildMassProxy';

/** Activity with tasks that the members of a guild complete together. */
export const guildMassFeature: Feature = {
  proxies: [GuildMassProxy],
  ways: { [eOpenRefId.guildMass]: 'GuildMassView' },
  badges: [guildMassCtrl],
  after: { [CmdCode.DyGuildMassTaskReward]: showAnswerReward },
  plug() {
    const { guildMass } = eOpenRefId;
    MainCityIconCustomChecker.add({
      [guildMass]: () => GuildMassProxy.re.inActivityTime() && !GuildMassProxy.re.hasAllGet,
    });
  },
};
