import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { GameLog } from '#framework/log/loggers';
import { handleBroadcast, request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  CmdApplyAction,
  type CmdGuildBaseInfo,
  type CmdGuildBossVO,
  type CmdGuildConstructVO,
  CmdGuildExitRspMsg,
  type CmdGuildInfo,
  type CmdGuildInfoListRspMsg,
  type CmdGuildListInfo,
  type CmdGuildLogInfo,
  type CmdGuildMemberTypeBC,
  type CmdGuildMemberVO,
  type CmdGuildOptionalInfo,
  type CmdGuildPlayerVO,
  CmdGuildSkillInfo,
  CmdMemberType,
} from '#protocol/net';
import { GuildConst } from './GuildConst';
import { GuildSkillLevelLimitRefMgr, GuildSkillRefMgr, skillRows } from './GuildRefs';
import {
  canBecomePresident,
  countryBonuses,
  eGuildLog,
  eGuildSkill,
  isOfficer,
  jobAuthority,
  skillEffect,
  skillUnlockLevel,
} from './GuildRules';

interface Guild {
  info: CmdGuildInfo | null;
  job: CmdMemberType | 0;
  members: CmdGuildMemberVO[];
  applicants: CmdGuildPlayerVO[];
  skills: CmdGuildSkillInfo[];
  log: CmdGuildLogInfo[];
  /** All guilds on the server, and the ids of those that the player has applied to. Null until requested. */
  list: CmdGuildInfoListRspMsg | null;
  found: CmdGuildListInfo | null;
  work: Work;
  trial: Trial;
}

/**
 * Today's construction for the guild: the state of each construction option, and the ids of the reward boxes that the
 * player has opened.
 */
interface Work {
  readonly ways: CmdGuildConstructVO[];
  readonly boxes: number[];
}

/** The guild's fight against this week's bosses, and the boss rewards that the player has claimed. */
interface Trial {
  boss: CmdGuildBossVO | null;
  claimed: readonly number[];
  /** Highest damage that the player has ever done to a guild boss in one attack; 0 before the first attack. */
  best: number;
}

const WHOLE = 10_000;

/** The player's guild and its members, and the guilds that the player can apply to. */
export class GuildProxy extends StateProxy<Guild> {
  static override readonly NAME: string = 'GuildProxy';
  declare static readonly re: GuildProxy;

  protected fresh(): Guild {
    return {
      info: null,
      job: 0,
      members: [],
      applicants: [],
      skills: [],
      log: [],
      list: null,
      found: null,
      work: { ways: [], boxes: [] },
      trial: { boss: null, claimed: [], best: 0 },
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GuildMemberTypeBc, this, this.onMemberType);
    handleBroadcast(CmdCode.GuildLogInfoBc, this, ({ logInfo }) => {
      if (!logInfo) return;
      this.state.log.unshift(logInfo);
      // Log entries contain no details: request the changed technologies, applicants or members.
      const { skill, applied, joined } = eGuildLog;
      if (logInfo.refId === skill) void this.sendGuildSkillListReqMsg();
      if (logInfo.refId === applied || logInfo.refId === joined) this.requestApplicants();
      if (logInfo.refId === joined) void this.sendGuildMemberListReqMsg();
    });
    handleBroadcast(CmdCode.GuildChangeBaseInfoBc, this, ({ guildOptInfo }) => {
      if (!guildOptInfo) return;
      this.mergeUpdate(guildOptInfo);
      // The guild's profile has changed. The broadcast lacks the guild's name and announcement: request them.
      if (guildOptInfo.badgeRefId || guildOptInfo.declaration) void this.sendGuildInfoReqMsg();
    });
    handleBroadcast(CmdCode.GuildBossUpdateBc, this, ({ bossInfo }) => {
      this.state.trial.boss = bossInfo;
    });
    handleBroadcast(CmdCode.GuildExitBc, this, ({ playerId }) => {
      if (playerId === GlobalData.player.playerId) this.handleRemoval();
      else this.dropMember(playerId);
    });
    // The server also sends `GuildExit` unasked, to remove the player from the guild. The response to the player's own
    // request doesn't call this listener.
    SocketMgr.it.on(CmdCode.GuildExit, this, () => this.handleRemoval());
  }

  /** Called at midnight. Reloads today's construction data, the guild boss and the number of boss attacks. */
  override async dealOClock(): Promise<void> {
    if (!this.isMember) return;
    await this.sendGuildInfoReqMsg();
    await this.sendGuildConstructInfoReqMsg();
    await this.sendGuildBossListReqMsg();
    await ItemProxy.re.sendItemTarget(eCURRENCY_INITIAL_TYPE.GUILD_TRIAL_CHALLENGE);
  }

  /** Requests the guild's profile, technologies, construction, log, boss and members, one after the other. */
  async askAll(): Promise<void> {
    await this.sendGuildInfoReqMsg();
    await this.sendGuildSkillListReqMsg();
    await this.sendGuildConstructInfoReqMsg();
    await this.sendGuildLogInfoListReqMsg();
    await this.sendGuildBossListReqMsg();
    await this.sendGuildMemberListReqMsg();
  }

  get isMember(): boolean {
    return GlobalData.player.guildId > 0;
  }
  get guildInfoData(): CmdGuildInfo | null {
    return this.state.info;
  }
  /** Level of the player's guild; 0 until its data has arrived. */
  get level(): number {
    return this.base?.level ?? 0;
  }
  /** The player's job in the guild, such as president; 0 until the guild's data has arrived. */
  get powerType(): CmdMemberType | 0 {
    return this.state.job;
  }
  get guildMemberListData(): readonly CmdGuildMemberVO[] {
    return this.state.members;
  }
  get applyListData(): readonly CmdGuildPlayerVO[] {
    return this.state.applicants;
  }
  get guildListInfoData(): CmdGuildInfoListRspMsg | null {
    return this.state.list;
  }
  get guildSearchInfo(): CmdGuildListInfo | null {
    return this.state.found;
  }
  get guildTechnologyInfoData(): readonly CmdGuildSkillInfo[] {
    return this.state.skills;
  }
  /** How often the player has used each construction option today, and when its cooldown ends. */
  get guildBuildInfoData(): readonly CmdGuildConstructVO[] {
    return this.state.work.ways;
  }
  /** Ids of the reward boxes for guild construction that the player has opened today. */
  get guildBoxReceiveRefIds(): readonly number[] {
    return this.state.work.boxes;
  }
  get guildTrialInfoData(): CmdGuildBossVO | null {
    return this.state.trial.boss;
  }
  /** Ids of the defeated bosses whose reward the player has claimed this week. */
  get bossRewardIds(): readonly number[] {
    return this.state.trial.claimed;
  }
  /** Highest damage that the player has done to a guild boss in one attack; 0 before the first attack. */
  get bossMaxDamage(): number {
    return this.state.trial.best;
  }
  /** Entries of the guild's log, newest first. */
  getLogList = (): readonly CmdGuildLogInfo[] => this.state.log;

  /** Number of members with one job. `power` is the authority of the job: 4 for the president, 1 for plain members. */
  getMemberCount = (power: number): number =>
    this.state.members.filter(({ type }) => jobAuthority(type) === power).length;

  /** Vice presidents who can take over the presidency. */
  getChairmanTransferList = (): CmdGuildMemberVO[] =>
    this.state.members.filter(({ type, baseInfo }) =>
      canBecomePresident(
        { type, online: baseInfo?.online ?? false, offlineTime: longToNumber(baseInfo?.offlineTime) },
        TimerUtils.serverTime,
        GuildConst.GUILD_OFF_LINE_TIME,
      ),
    );

  /** Whether a member may send reminders of guild tasks to other members. Only officers may. */
  getCanTip = (playerId: number): boolean => isOfficer(this.memberOf(playerId)?.type ?? 0);

  /** Income of all members together, per minute. */
  calcGuildMemberMakeMoneySpeed = (): number =>
    this.state.members.reduce((sum, { makeMoneySpeed }) => sum + longToNumber(makeMoneySpeed), 0);

  // Finding and joining a guild

  /** Requests all guilds or, with `searchKey`, the one whose name or id matches best. */
  sendGuildInfoListReqMsg = (searchKey?: string) =>
    request(CmdCode.GuildInfoList, searchKey ? { searchKey } : {}, (answer) => {
      if (!answer.searchKey) this.state.list = answer;
      else this.state.found = answer.guildInfos[0] ?? this.state.found;
    });

  /** Applies to a guild. If `guildId` is missing, the server picks a guild that accepts the player. */
  sendGuildApplyReqMsg = (guildId?: number) =>
    request(CmdCode.GuildApply, guildId ? { guildId } : {}, (answer) => {
      const { guildInfos = [], appliedGuildIds = [] } = this.state.list ?? {};
      const id = longToNumber(answer.guildId);
      const isListed = guildInfos.some((guild) => longToNumber(guild.guildId) === id);
      if (isListed && !appliedGuildIds.some((applied) => longToNumber(applied) === id)) appliedGuildIds.push(id);
    });

  sendGuildCancelApplyReqMsg = (guildId: number) =>
    request(CmdCode.GuildCancelApply, { guildId }, (answer) => {
      const id = longToNumber(answer.guildId);
      const { appliedGuildIds = [] } = this.state.list ?? {};
      const index = appliedGuildIds.findIndex((applied) => longToNumber(applied) === id);
      if (index >= 0) appliedGuildIds.splice(index, 1);
      else if (id) GameLog.error('取消的商会不存在', id);
    });

  sendGuildDetailedInfo = (guildId: number) => request(CmdCode.GuildDetailedInfo, { guildId });

  sendGuildCreateReqMsg = (badgeRefId: number, name: string, declaration: string, autoApply: boolean) =>
    request(CmdCode.GuildCreate, { badgeRefId, name, declaration, autoApply }, (answer) => this.storeGuild(answer));

  // Requests about the player's own guild

  async sendGuildInfoReqMsg(): Promise<void> {
    await request(CmdCode.GuildInfo, null, (answer) => this.storeGuild(answer));
    this.requestApplicants();
  }

  sendGuildLogInfoListReqMsg = () =>
    request(CmdCode.GuildLogInfoList, null, ({ logInfos }) => {
      this.state.log = logInfos;
    });

  sendGuildMemberListReqMsg = () =>
    request(CmdCode.GuildMemberList, null, ({ members }) => {
      this.state.members = members;
    });

  sendGuildApplyListReqMsg = () =>
    request(CmdCode.GuildApplyList, null, ({ players }) => {
      this.state.applicants = players;
    });

  /**
   * Changes one field of the guild's profile. `type` is one of `GuildConst.GUILD_INFO_CHANGE_TYPE_…`, `param` the new
   * value as text.
   */
  sendGuildChangeBaseInfoReqMsg = (type: number, param: string) =>
    request(CmdCode.GuildChangeBaseInfo, { type, param }, (answer) => this.applyChange(answer.type, answer.param));

  sendGuildRecruit = () =>
    request(CmdCode.GuildRecruit, null, () => {
      if (this.state.info) this.state.info.recruitCount++;
    });

  async sendGuildExitReqMsg(): Promise<void> {
    await request(CmdCode.GuildExit, null, () => this.resetGuild());
    this.notifyPowerChange();
  }

  // Officers' requests about members and applicants

  sendGuildNominateReqMsg = (targetId: number, type: CmdMemberType) =>
    request(CmdCode.GuildNominate, { targetId, type }, (answer) => this.setJob(answer.targetId, answer.type));

  sendGuildKickMemberReqMsg = (targetPlayerId: number) =>
    request(CmdCode.GuildKickMember, { targetPlayerId }, (answer) => this.dropMember(answer.targetPlayerId));

  sendGuildProcessApplyReqMsg = (type: CmdApplyAction, targetId?: number) =>
    request(CmdCode.GuildProcessApply, { type, targetId }, (answer) => {
      const { ALLOW, ALLOW_ALL, REJECT_ALL } = CmdApplyAction;
      const isForAll = answer.type === ALLOW_ALL || answer.type === REJECT_ALL;
      const { applicants } = this.state;
      this.state.applicants = isForAll ? [] : applicants.filter(({ playerId }) => playerId !== answer.targetId);
      if (answer.type === ALLOW && this.base) this.base.memberCount++;
    });

  // Requests for guild construction

  sendGuildConstructInfoReqMsg = () =>
    request(CmdCode.GuildConstructInfo, null, ({ constructInfos, boxRefIds }) => {
      this.state.work = { ways: constructInfos, boxes: boxRefIds };
    });

  sendGuildConstructReqMsg = (refId: number) =>
    request(CmdCode.GuildConstruct, { refId }, ({ constructInf }) => {
      const { ways } = this.state.work;
      const index = ways.findIndex((way) => way.refId === constructInf?.refId);
      if (constructInf && index >= 0) ways[index] = constructInf;
    });

  sendGuildConstructBoxRewardReqMsg = (boxRefId: number) =>
    request(CmdCode.GuildConstructBoxReward, { refId: boxRefId }, ({ refId }) => {
      this.state.work.boxes.push(refId);
    });

  sendGuildConstructHistory = (guildId: number) => request(CmdCode.GuildConstructHistory, { guildId });

  /** Reminds a member of today's construction. With `playerId` 0, reminds all members who haven't constructed yet. */
  sendGuildConstructTips = (playerId: number, guildId: number) =>
    request(CmdCode.GuildConstructTips, { playerId, guildId });

  // Requests for the fight against guild bosses

  sendGuildBossListReqMsg = () =>
    request(CmdCode.GuildBossList, null, ({ bossInfo: boss, rewardIds: claimed, maxDamage }) => {
      this.state.trial = { boss, claimed, best: longToNumber(maxDamage) };
    });

  /** Attacks the current boss. `isFast` skips the battle and repeats the player's highest damage. */
  sendGuildBossBattleReqMsg = (isFast = false) =>
    request(CmdCode.GuildBossBattle, { isFast }, ({ bossInfo, damage }) => {
      const { trial } = this.state;
      trial.boss = bossInfo;
      trial.best = Math.max(trial.best, longToNumber(damage));
    });

  sendGuildBossKillReward = (refId: number) =>
    request(CmdCode.GuildBossKillReward, { refId }, ({ rewardIds }) => {
      this.state.trial.claimed = rewardIds;
    });

  sendGuildBossTips = (playerId: number, guildId: number) => request(CmdCode.GuildBossTips, { playerId, guildId });

  // Guild technologies: requests and effects

  /** Requests the levels of all technologies. The server leaves out technologies at level 0. */
  sendGuildSkillListReqMsg = () =>
    request(CmdCode.GuildSkillList, null, ({ guildSkillInfos }) => {
      const levels = new Map(guildSkillInfos.map(({ refId, level }) => [refId, level]));
      const skills = GuildSkillRefMgr.it
        .getGuildSkillList()
        .map(({ refId }) => Object.assign(new CmdGuildSkillInfo(), { refId, level: levels.get(refId) ?? 0 }));
      this.state.skills = skills;
      this.notifyPowerChange();
    });

  sendGuildSkillLevelUpReqMsg = (refId: number) =>
    request(CmdCode.GuildSkillLevelUp, { refId }, ({ guildSkillInfo: raised }) => {
      const known = this.state.skills.find((skill) => skill.refId === raised?.refId);
      if (!known || !raised) return;
      FightUtil.changeProfit(() => {
        known.level = raised.level;
        FightUtil.dispose();
      });
    });

  /** Whether the guild has unlocked any technology, and the guild level that unlocks the first one. */
  guildSkillIsOpen(): { readonly open: boolean; readonly openLevel: number } {
    const openLevel = skillUnlockLevel(GuildSkillLevelLimitRefMgr.it.getAllRefs()) ?? Number.POSITIVE_INFINITY;
    return { open: this.level >= openLevel, openLevel };
  }

  /** Factor by which a guild technology raises the contribution points for construction, such as 1.02. */
  getAdditionOfBuild = (): number => 1 + skillEffect(skillRows, this.state.skills, eGuildSkill.building) / WHOLE;

  /** Factor by which a guild technology lowers the price of hiring workers in a shop, such as 0.99. */
  getAdditionOfBuildingId = (building: number): number => 1 - this.getHiringDiscount(building) / WHOLE;

  /** Discount on hiring workers in a shop, in ten-thousandths. An integer, so that prices can be computed exactly. */
  getHiringDiscount = (building: number): number =>
    skillEffect(skillRows, this.state.skills, eGuildSkill.hiring, building);

  /** Attribute bonuses of guild technologies for partners from a country; null while no technologies are loaded. */
  getAdditionOfCountry(country: number): ReturnType<typeof FightAttrUtil.getAttributeAdd> | null {
    const { skills } = this.state;
    if (skills.length === 0) return null;
    return FightAttrUtil.getAttributeAdd(countryBonuses(skillRows, skills, country, this.level));
  }

  // Internal reads and updates of the guild's data

  private get base(): CmdGuildBaseInfo | null {
    return this.state.info?.baseInfo ?? null;
  }

  private memberOf = (id: number): CmdGuildMemberVO | undefined =>
    this.state.members.find(({ baseInfo }) => baseInfo?.playerId === id);

  private storeGuild({ guildInfo, type }: { guildInfo: CmdGuildInfo | null; type: CmdMemberType }): void {
    const isNew = !this.isMember;
    if (isNew) GlobalData.player.guildId = longToNumber(guildInfo?.baseInfo?.guildId);
    const before = this.level;
    this.state.info = guildInfo;
    this.state.job = type;
    // The guild's level limits the bonuses of technologies, and so changes the partners' power.
    if (this.level !== before) this.notifyPowerChange();
    if (!isNew) return;
    // Request the members: the guild's main view shows their total income.
    void this.sendGuildMemberListReqMsg();
    AppFacade.it.tell(NotifyName.GuildChange);
  }

  private applyChange(type: number, value: string): void {
    const { info } = this.state;
    if (!info?.baseInfo) return;
    const { baseInfo } = info;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_BADGE) baseInfo.badgeRefId = Number.parseInt(value, 10);
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_NAME) baseInfo.name = value;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_DECLARATION) baseInfo.declaration = value;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_ANNOUNCEMENT) info.bulletin = value;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_AUTO_APPLY) baseInfo.autoApply = value === 'true';
  }

  /** Merges a partial update. Fields that are 0, false or empty haven't changed. */
  private mergeUpdate(news: CmdGuildOptionalInfo): void {
    const { info } = this.state;
    if (!info?.baseInfo) return;
    const before = this.level;
    const { autoApply, badgeRefId, level, memberCount, declaration, guildExp, ...rest } = { ...news };
    Object.assign(info.baseInfo, nonEmptyFields({ autoApply, badgeRefId, level, memberCount, declaration, guildExp }));
    Object.assign(info, nonEmptyFields(rest));
    if (this.level !== before) this.notifyPowerChange();
  }

  private onMemberType({ guildId, targetId, type }: CmdGuildMemberTypeBC): void {
    const isOwnGuild = this.base !== null && longToNumber(this.base.guildId) === longToNumber(guildId);
    if (isOwnGuild) {
      this.setJob(targetId, type);
      if (targetId === GlobalData.player.playerId) {
        this.state.job = type;
        this.requestApplicants();
      }
      AppFacade.it.eventAll(NotifyName.CmdGuildMemberTypeBC);
    } else if (targetId === GlobalData.player.playerId && !this.isMember) {
      void this.sendGuildInfoReqMsg();
      void this.sendGuildSkillListReqMsg();
    }
  }

  /** Requests the applicants, which only officers may see. */
  private requestApplicants(): void {
    if (isOfficer(this.state.job)) void this.sendGuildApplyListReqMsg();
  }

  private setJob(playerId: number, type: CmdMemberType): void {
    const member = this.memberOf(playerId);
    if (!member) return;
    member.type = type;
    if (type !== CmdMemberType.PRESIDENT || !this.base) return;
    this.base.presidentId = playerId;
    this.base.presidentName = member.baseInfo?.nickname ?? '';
  }

  private dropMember(playerId: number): void {
    const { members } = this.state;
    this.state.members = members.filter(({ baseInfo }) => baseInfo?.playerId !== playerId);
    if (this.base) this.base.memberCount -= members.length - this.state.members.length;
  }

  /**
   * Called when the server has removed the player from the guild. Notifies the same listeners as the player's own exit.
   */
  private handleRemoval(): void {
    this.resetGuild();
    AppFacade.it.tell(CmdCode.GuildExit, new CmdGuildExitRspMsg());
    this.notifyPowerChange();
  }

  private resetGuild(): void {
    GlobalData.player.guildId = 0;
    this.state = { ...this.fresh(), log: this.state.log, found: this.state.found };
    AppFacade.it.tell(NotifyName.GuildChange);
  }

  private notifyPowerChange(): void {
    FightUtil.dispose();
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  }
}

const nonEmptyFields = (news: object): object => Object.fromEntries(Object.entries(news).filter(([, value]) => value));
