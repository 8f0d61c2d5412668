import { colour } from '#assets/art/tokens';
import { GlobalData } from '#data/player/GlobalData';
import type { PointerEvent } from '#engine/Stage';
import { type Markup, markup } from '#engine/text/markup';
import { CommonAlertPurLogic } from '#features/payments/vip/CommonAlertPurLogic';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { isTextLengthValid } from '#framework/util/textLength';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import type { CmdGuildPlayerVO, CmdMemberType } from '#protocol/net';
import { GuildConst } from './GuildConst';
import { GuildProxy } from './GuildProxy';
import { GuildLevelRefMgr } from './GuildRefs';
import { Member } from './GuildRoles';
import { isGuildNameValid, isOfficer, jobAuthority, maxJobHolders } from './GuildRules';

interface Presence {
  readonly online: boolean;
  readonly offlineTime: number | bigint;
}

interface Reminded {
  readonly playerId: number;
  readonly isDone: boolean;
  readonly reminders: number;
}

function showTipIfInvalid(isFit: boolean, tip: string): boolean {
  if (!isFit) UIHelper.showTips(tip);
  return isFit;
}

/** Helpers for guild views: check names and texts, format when members were online, and count job vacancies. */
export const GuildUtil = {
  checkNameIsValid: (name: string, least: number, most: number): boolean =>
    showTipIfInvalid(isGuildNameValid(name, least, most), Language.p457),

  checkTextIsValid: (text: string, least = 0, most = Number.MAX_SAFE_INTEGER): boolean =>
    showTipIfInvalid(isTextLengthValid(text, least, most), Language.p458),

  /** Formats when a member was last online, such as "三小时前在线". `since` is that time; 0 means online now ("在线"). */
  timeToString: (since: number | bigint): string =>
    since ? TimerUtils.leftTime3(TimerUtils.serverTime - longToNumber(since)) + Language.p116 : Language.p115,

  /** Coloured label for lists of members: "(在线)" or "(三小时前在线)". */
  onlineLabel({ online, offlineTime }: Presence): Markup {
    const [text, tone] = online
      ? [GuildUtil.timeToString(0), '#22a74a']
      : [GuildUtil.timeToString(offlineTime), colour.bad];
    return markup`(${HtmlTextUtil.color(text, tone)})`;
  },

  /**
   * Whether the player may remind a member of a guild task. Only officers may, and only a limited number of times.
   * Members who have done the task can't be reminded.
   */
  canRemind: ({ playerId, isDone, reminders }: Reminded): boolean =>
    isOfficer(GuildProxy.re.powerType) &&
    playerId !== GlobalData.player.playerId &&
    !isDone &&
    reminders < GuildConst.GUILD_TIPS_COUNT,

  /** How many members of the player's guild have this job (`taken`), and how many may have it (`all`). */
  getPlaces(job: CmdMemberType): { readonly taken: number; readonly all: number } {
    const row = GuildLevelRefMgr.it.getGuildLevelRefById(GuildProxy.re.level);
    return { taken: GuildProxy.re.getMemberCount(jobAuthority(job)), all: row ? maxJobHolders(row, job) : 0 };
  },

  /** Whether a member can change from the job `member` to `job`. Shows a message if `job` has no vacancy. */
  isCanAppoint(member: CmdMemberType, job: CmdMemberType): boolean {
    if (member === job) return false;
    const { taken, all } = GuildUtil.getPlaces(job);
    if (taken >= all) UIHelper.showTips(Language.p469, null, new Member(job).getJob());
    return taken < all;
  },

  /** Lets the player buy more attacks on the guild boss. */
  showGuildChallengeBuyDialog: (tap: PointerEvent): void =>
    new CommonAlertPurLogic().onClickAdd(eCURRENCY_INITIAL_TYPE.GUILD_TRIAL_CHALLENGE, tap),

  createMember: (type: CmdMemberType, info: CmdGuildPlayerVO | null, contribution: number | bigint): Member =>
    new Member(type, info, longToNumber(contribution)),
  createBehavior: (type: CmdMemberType): Member => new Member(type),

  getAdditionOfBuildingId: (building: number): number => GuildProxy.re.getAdditionOfBuildingId(building),
  getAdditionOfCountry: (country: number) => GuildProxy.re.getAdditionOfCountry(country),
};
