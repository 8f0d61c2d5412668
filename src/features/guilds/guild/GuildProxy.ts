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
  countryBonuses,
  eGuildLog,
  eGuildSkill,
  isOfficer,
  maySucceed,
  opensAt,
  powerOf,
  skillEffect,
} from './GuildRules';

interface Guild {
  info: CmdGuildInfo | null;
  job: CmdMemberType | 0;
  members: CmdGuildMemberVO[];
  applicants: CmdGuildPlayerVO[];
  skills: CmdGuildSkillInfo[];
  log: CmdGuildLogInfo[];
  /** What the join screens were told last. */
  list: CmdGuildInfoListRspMsg | null;
  found: CmdGuildListInfo | null;
  work: Work;
  trial: Trial;
}

/** What she did for the guild today. */
interface Work {
  readonly ways: CmdGuildConstructVO[];
  readonly boxes: number[];
}

/** Who holds the stage this week, and what she won there. */
interface Trial {
  boss: CmdGuildBossVO | null;
  claimed: readonly number[];
  /** Of one attack of hers. */
  best: number;
}

const WHOLE = 10_000;

/** Her guild and its people, and those that she could join. */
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
      // Nothing else tells of what somebody else taught the guild, of who would like to join it, or was let in.
      const { skill, applied, joined } = eGuildLog;
      if (logInfo.refId === skill) void this.sendGuildSkillListReqMsg();
      if (logInfo.refId === applied || logInfo.refId === joined) this.askForApplicants();
      if (logInfo.refId === joined) void this.sendGuildMemberListReqMsg();
    });
    handleBroadcast(CmdCode.GuildChangeBaseInfoBc, this, ({ guildOptInfo }) => {
      if (!guildOptInfo) return;
      this.update(guildOptInfo);
      // An officer changed its signs. Such news have no place for a new name or notice.
      if (guildOptInfo.declaration) void this.sendGuildInfoReqMsg();
    });
    handleBroadcast(CmdCode.GuildBossUpdateBc, this, ({ bossInfo }) => {
      this.state.trial.boss = bossInfo;
    });
    handleBroadcast(CmdCode.GuildExitBc, this, ({ playerId }) => {
      if (playerId === GlobalData.player.playerId) this.leave();
      else this.dropMember(playerId);
    });
    // Of the answer to her own request only the request hears.
    SocketMgr.it.on(CmdCode.GuildExit, this, () => this.leave());
  }

  /** With the day, all counts begin anew; on Mondays also the trial. */
  override async dealOClock(): Promise<void> {
    if (!this.isMember) return;
    await this.sendGuildInfoReqMsg();
    await this.sendGuildConstructInfoReqMsg();
    await this.sendGuildBossListReqMsg();
    await ItemProxy.re.sendItemTarget(eCURRENCY_INITIAL_TYPE.GUILD_TRIAL_CHALLENGE);
  }

  /** All that its screens show, one after the other. */
  async askAll(): Promise<void> {
    await this.sendGuildInfoReqMsg();
    await this.sendGuildSkillListReqMsg();
    await this.sendGuildConstructInfoReqMsg();
    await this.sendGuildLogInfoListReqMsg();
    await this.sendGuildBossListReqMsg();
    await this.sendGuildMemberListReqMsg();
  }

  // What is known

  get isMember(): boolean {
    return GlobalData.player.guildId > 0;
  }
  get guildInfoData(): CmdGuildInfo | null {
    return this.state.info;
  }
  /** Of her guild; 0 before it is known. */
  get level(): number {
    return this.base?.level ?? 0;
  }
  /** Her own job; 0 before it is known. */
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
  /** By way of building: how often today, and when again. */
  get guildBuildInfoData(): readonly CmdGuildConstructVO[] {
    return this.state.work.ways;
  }
  /** The boxes that she opened today. */
  get guildBoxReceiveRefIds(): readonly number[] {
    return this.state.work.boxes;
  }
  get guildTrialInfoData(): CmdGuildBossVO | null {
    return this.state.trial.boss;
  }
  /** For whose defeat she was rewarded. */
  get bossRewardIds(): readonly number[] {
    return this.state.trial.claimed;
  }
  /** 0 before she has attacked herself. */
  get bossMaxDamage(): number {
    return this.state.trial.best;
  }
  /** The newest first. */
  getLogList = (): readonly CmdGuildLogInfo[] => this.state.log;

  /** How many have a job, by its power. */
  getMemberCount = (power: number): number => this.state.members.filter(({ type }) => powerOf(type) === power).length;

  /** The deputies to whom she may hand the guild over. */
  getChairmanTransferList = (): CmdGuildMemberVO[] =>
    this.state.members.filter(({ type, baseInfo }) =>
      maySucceed(
        { type, online: baseInfo?.online ?? false, offlineTime: longToNumber(baseInfo?.offlineTime) },
        TimerUtils.serverTime,
        GuildConst.GUILD_OFF_LINE_TIME,
      ),
    );

  /** Whether a member may remind others. */
  getCanTip = (playerId: number): boolean => isOfficer(this.memberOf(playerId)?.type ?? 0);

  /** Of all members together. */
  calcGuildMemberMakeMoneySpeed = (): number =>
    this.state.members.reduce((sum, { makeMoneySpeed }) => sum + longToNumber(makeMoneySpeed), 0);

  // Finding and joining a guild

  /** All that can be joined; with a key, the one of that name or id. */
  sendGuildInfoListReqMsg = (searchKey?: string) =>
    request(CmdCode.GuildInfoList, searchKey ? { searchKey } : {}, (answer) => {
      if (!answer.searchKey) this.state.list = answer;
      else this.state.found = answer.guildInfos[0] ?? this.state.found;
    });

  /** Without an id: any guild that takes her. */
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
    request(CmdCode.GuildCreate, { badgeRefId, name, declaration, autoApply }, (answer) => this.enter(answer));

  // Her guild

  async sendGuildInfoReqMsg(): Promise<void> {
    await request(CmdCode.GuildInfo, null, (answer) => this.enter(answer));
    this.askForApplicants();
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

  /** One of the `GUILD_INFO_CHANGE_TYPE_…` of `GuildConst`, and its new value as text. */
  sendGuildChangeBaseInfoReqMsg = (type: number, param: string) =>
    request(CmdCode.GuildChangeBaseInfo, { type, param }, (answer) => this.change(answer.type, answer.param));

  sendGuildRecruit = () =>
    request(CmdCode.GuildRecruit, null, () => {
      if (this.state.info) this.state.info.recruitCount++;
    });

  async sendGuildExitReqMsg(): Promise<void> {
    await request(CmdCode.GuildExit, null, () => this.drop());
    this.tellStrength();
  }

  // Its people

  sendGuildNominateReqMsg = (targetId: number, type: CmdMemberType) =>
    request(CmdCode.GuildNominate, { targetId, type }, (answer) => this.appoint(answer.targetId, answer.type));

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

  // Building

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

  /** Without a player: all who have not built yet. */
  sendGuildConstructTips = (playerId: number, guildId: number) =>
    request(CmdCode.GuildConstructTips, { playerId, guildId });

  // The trial

  sendGuildBossListReqMsg = () =>
    request(CmdCode.GuildBossList, null, ({ bossInfo: boss, rewardIds: claimed, maxDamage }) => {
      this.state.trial = { boss, claimed, best: longToNumber(maxDamage) };
    });

  /** Whom she attacks the server knows; `isFast` spares her the battle. */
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

  // What it has learnt

  /** Each of them, also those that nobody raised yet. */
  sendGuildSkillListReqMsg = () =>
    request(CmdCode.GuildSkillList, null, ({ guildSkillInfos }) => {
      const levels = new Map(guildSkillInfos.map(({ refId, level }) => [refId, level]));
      const skills = GuildSkillRefMgr.it
        .getGuildSkillList()
        .map(({ refId }) => Object.assign(new CmdGuildSkillInfo(), { refId, level: levels.get(refId) ?? 0 }));
      this.state.skills = skills;
      this.tellStrength();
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

  /** From which guild level on it can learn anything. */
  guildSkillIsOpen(): { readonly open: boolean; readonly openLevel: number } {
    const openLevel = opensAt(GuildSkillLevelLimitRefMgr.it.getAllRefs()) ?? Number.POSITIVE_INFINITY;
    return { open: this.level >= openLevel, openLevel };
  }

  /** By how much her reward for building is multiplied. */
  getAdditionOfBuild = (): number => 1 + skillEffect(skillRows, this.state.skills, eGuildSkill.building) / WHOLE;

  /** By how much the price of hiring in a shop is multiplied. */
  getAdditionOfBuildingId = (building: number): number => 1 - this.getHiringDiscount(building) / WHOLE;

  /** The same as whole ten-thousandths, from which prices are reckoned exactly. */
  getHiringDiscount = (building: number): number =>
    skillEffect(skillRows, this.state.skills, eGuildSkill.hiring, building);

  /** What the partners of a country gain; nothing without a guild. */
  getAdditionOfCountry(country: number): ReturnType<typeof FightAttrUtil.getAttributeAdd> | null {
    const { skills } = this.state;
    if (skills.length === 0) return null;
    return FightAttrUtil.getAttributeAdd(countryBonuses(skillRows, skills, country, this.level));
  }

  // What the server's words change

  private get base(): CmdGuildBaseInfo | null {
    return this.state.info?.baseInfo ?? null;
  }

  private memberOf = (id: number): CmdGuildMemberVO | undefined =>
    this.state.members.find(({ baseInfo }) => baseInfo?.playerId === id);

  private enter({ guildInfo, type }: { guildInfo: CmdGuildInfo | null; type: CmdMemberType }): void {
    const isNew = !this.isMember;
    if (isNew) GlobalData.player.guildId = longToNumber(guildInfo?.baseInfo?.guildId);
    const before = this.level;
    this.state.info = guildInfo;
    this.state.job = type;
    // Its level limits what partners gain.
    if (this.level !== before) this.tellStrength();
    if (!isNew) return;
    // Her new guild shows what all members earn together.
    void this.sendGuildMemberListReqMsg();
    AppFacade.it.tell(NotifyName.GuildChange);
  }

  private change(type: number, value: string): void {
    const { info } = this.state;
    if (!info?.baseInfo) return;
    const { baseInfo } = info;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_BADGE) baseInfo.badgeRefId = Number.parseInt(value, 10);
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_NAME) baseInfo.name = value;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_DECLARATION) baseInfo.declaration = value;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_ANNOUNCEMENT) info.bulletin = value;
    if (type === GuildConst.GUILD_INFO_CHANGE_TYPE_AUTO_APPLY) baseInfo.autoApply = value === 'true';
  }

  /** What is 0, false or empty in such news has not changed. */
  private update(news: CmdGuildOptionalInfo): void {
    const { info } = this.state;
    if (!info?.baseInfo) return;
    const before = this.level;
    const { autoApply, badgeRefId, level, memberCount, declaration, guildExp, ...rest } = { ...news };
    Object.assign(info.baseInfo, said({ autoApply, badgeRefId, level, memberCount, declaration, guildExp }));
    Object.assign(info, said(rest));
    if (this.level !== before) this.tellStrength();
  }

  private onMemberType({ guildId, targetId, type }: CmdGuildMemberTypeBC): void {
    const isOwnGuild = this.base !== null && longToNumber(this.base.guildId) === longToNumber(guildId);
    if (isOwnGuild) {
      this.appoint(targetId, type);
      if (targetId === GlobalData.player.playerId) {
        this.state.job = type;
        this.askForApplicants();
      }
      AppFacade.it.eventAll(NotifyName.CmdGuildMemberTypeBC);
    } else if (targetId === GlobalData.player.playerId && !this.isMember) {
      void this.sendGuildInfoReqMsg();
      void this.sendGuildSkillListReqMsg();
    }
  }

  /** Only officers decide who joins. */
  private askForApplicants(): void {
    if (isOfficer(this.state.job)) void this.sendGuildApplyListReqMsg();
  }

  private appoint(playerId: number, type: CmdMemberType): void {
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

  /** She is out, whoever wanted it: all that shows or uses the guild hears of it. */
  private leave(): void {
    this.drop();
    AppFacade.it.tell(CmdCode.GuildExit, new CmdGuildExitRspMsg());
    this.tellStrength();
  }

  private drop(): void {
    GlobalData.player.guildId = 0;
    this.state = { ...this.fresh(), log: this.state.log, found: this.state.found };
    AppFacade.it.tell(NotifyName.GuildChange);
  }

  private tellStrength(): void {
    FightUtil.dispose();
    AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  }
}

/** The fields that say something. */
const said = (news: object): object => Object.fromEntries(Object.entries(news).filter(([, value]) => value));
