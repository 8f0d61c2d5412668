import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { guildNameCtrl } from './badges';
import { GuildNameProxy } from './GuildNameProxy';

/** Activity in which guild members add a common word to their names for rewards. */
export const guildNameFeature: Feature = {
  proxies: [GuildNameProxy],
  ways: { [eOpenRefId.guildName]: 'GuildNameView' },
  badges: [guildNameCtrl],
  login: { [CmdCode.DyGuildNameInfo]: { send: () => GuildNameProxy.re.sendDyGuildNameInfo() } },
  after: { [CmdCode.DyGuildNameReward]: showAnswerReward },
  refused: {
    // Refresh the progress after a refused claim: a member with the guild's affix may have left or changed names.
    [CmdCode.DyGuildNameReward]: () => GuildNameProxy.re.sendDyGuildNameInfo(),
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.guildName]: () => GuildNameProxy.re.isShowIcon });
  },
};
