import { Badges, badges } from '#data/redpoint/badges';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { getConstantRefNumber } from '#data/ref/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdCode } from '#protocol/codes';
import { constructionBoxes, constructionOptions } from './building';
import { GuildProxy } from './GuildProxy';
import { isOfficer } from './GuildRules';
import { GuildTechnologyShowVO } from './GuildTechnologyShowVO';
import { guildBosses, hasBossBadge } from './trial';

const { GUILD_CONTRIBUTION, GUILD_TRIAL_CHALLENGE } = eCURRENCY_INITIAL_TYPE;
const { GuildInfo, GuildExit, GuildChangeBaseInfoBc, GuildApplyList, GuildProcessApply } = CmdCode;
const { GuildBossList, GuildBossUpdateBc, GuildBossBattle, GuildBossKillReward } = CmdCode;

/** Whether the guild's level is high enough for guild bosses. */
export const isGuildBossUnlocked = (): boolean =>
  GuildProxy.re.level >= getConstantRefNumber('GUILD_BOSS_OPEN_TARGET_GUILD_LEVEL');

/** Red dots for guild applications, claimable boss rewards and available boss attacks. */
class GuildBadges extends Badges {
  /** Requests the guild's data at once, so that badges show before the player opens the guild. */
  override init(): void {
    super.init();
    if (GuildProxy.re.isMember) void GuildProxy.re.askAll();
  }
}

export const guildCtrlFn = new GuildBadges({
  fnId: eOpenRefId.guild,
  on: [
    GuildInfo,
    GuildExit,
    GuildChangeBaseInfoBc,
    GuildApplyList,
    GuildProcessApply,
    NotifyName.CmdGuildMemberTypeBC,
    GuildBossList,
    GuildBossUpdateBc,
    GuildBossBattle,
    GuildBossKillReward,
    // Response with the number of boss attacks left, which the client requests at midnight.
    CmdCode.ItemTarget,
  ],
  items: [GUILD_TRIAL_CHALLENGE],
  lights: {
    'HALL.APPLY': () => isOfficer(GuildProxy.re.powerType) && GuildProxy.re.applyListData.length > 0,
    TRIAL: () =>
      Object.fromEntries(
        guildBosses().map((row) => [`dunBossRef${row.refId}`, isGuildBossUnlocked() && hasBossBadge(row)]),
      ),
  },
});

/** Badge for construction rewards and free construction. Checked every second, because a cooldown may have ended. */
export const guildConstructionBadges = badges({
  fnId: eOpenRefId.guild,
  everySecond: true,
  lights: {
    BUILD: () =>
      constructionBoxes().boxes.some(({ state }) => state === 'ready') ||
      constructionOptions().some(({ left, next, price }) => left > 0 && next === 0 && !price),
  },
});

/** Arrow icon on the guild's technologies while the player can afford to upgrade one. */
export const guildSkillBadges = badges({
  fnId: eOpenRefId.guild,
  on: [GuildInfo, GuildExit, GuildChangeBaseInfoBc, CmdCode.GuildSkillList, CmdCode.GuildSkillLevelUp],
  items: [GUILD_CONTRIBUTION],
  skin: eRpSkinType.upType,
  lights: {
    TECHNOLOGY: () =>
      GuildProxy.re.guildTechnologyInfoData.some(({ refId, level }) => {
        const skill = new GuildTechnologyShowVO(refId, level, GuildProxy.re.level);
        return !skill.isMaxLevel() && skill.canPay();
      }),
  },
});
