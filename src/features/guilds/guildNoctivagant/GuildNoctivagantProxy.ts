import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { eGuildLog, MAX_REMINDERS } from '#features/guilds/guild/GuildRules';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildNoctivagantInfo } from '#protocol/net';
import { patrolHours } from './hours';
import { currentOrNextSpan, isWithin, type TimeSpan } from './NoctivagantRules';

interface Night {
  readonly members: KeyedList<CmdGuildNoctivagantInfo>;
  title: number;
  isKnown: boolean;
  isWatched: boolean;
}

/** Today's guild patrol, an event in which members show their outfits in a street and get scores. */
export class GuildNoctivagantProxy extends StateProxy<Night> {
  static override readonly NAME: string = 'GuildNoctivagantProxy';
  declare static readonly re: GuildNoctivagantProxy;
  readonly tipMaxCount = MAX_REMINDERS;

  protected fresh(): Night {
    return { members: new KeyedList(({ playerId }) => playerId), title: 0, isKnown: false, isWatched: false };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GuildNoctivagantChangeBc, this, ({ infos }) => this.keep(infos));
    AppFacade.it.listen(this, {
      [CmdCode.GuildExit]: () => {
        this.clear();
        // Notify the views that the patrol is closed to the player, who has left the guild.
        this.notifyOpening();
      },
      [CmdCode.GuildExitBc]: ({ playerId }) => {
        if (!this.getPlayer(playerId)) return;
        this.state.members.drop([playerId]);
        this.notifyChange();
      },
      // Request the patrol again when a member joins the guild: only the guild's log announces new members.
      [CmdCode.GuildLogInfoBc]: ({ logInfo }) => {
        if (this.state.isKnown && logInfo?.refId === eGuildLog.joined) void this.sendGuildNoctivagantInfo();
      },
      // Load the patrol if the player has just joined a guild.
      [CmdCode.GuildInfo]: () => {
        if (!this.state.isKnown) void this.sendGuildNoctivagantInfo();
      },
    });
  }

  /** Called at midnight. Loads the new patrol, which has another theme for the outfits and no participants yet. */
  override async dealOClock(): Promise<void> {
    if (!(GlobalData.player.guildId > 0)) return;
    if (this.isInNoctivagant) void this.sendGuildNoctivagantExit();
    await this.sendGuildNoctivagantInfo();
  }

  override clear(): void {
    clock.clear(this, this.notifyOpening);
    super.clear();
  }

  private notifyOpening(): void {
    AppFacade.it.tell(NotifyName.Noctivagant_Opening);
  }

  /** Stores new participants and new scores, and notifies the views. */
  keep(infos: readonly CmdGuildNoctivagantInfo[]): void {
    this.state.members.patch(infos);
    this.notifyChange();
  }

  private notifyChange(): void {
    AppFacade.it.tell(NotifyName.Noctivagant_Change);
  }

  sendGuildNoctivagantInfo = () => {
    this.state.isKnown = true;
    return request(CmdCode.GuildNoctivagantInfo, null, ({ infos, titleRefId }) => {
      this.state.members.fill(infos);
      this.state.title = titleRefId;
      clock.loop(Second, this, this.notifyOpening);
    });
  };

  sendGuildNoctivagantClothingBattle = (clothingRefId: number[]) =>
    request(CmdCode.GuildNoctivagantClothingBattle, { clothingRefId });

  async sendGuildNoctivagantExit(): Promise<void> {
    await request(CmdCode.GuildNoctivagantExit);
    this.notifyChange();
  }

  /** Sends a reminder to join the patrol to one guild member or, with `playerId` 0, to all members. */
  sendGuildNoctivagantTips = (playerId: number, guildId: number) =>
    request(CmdCode.GuildNoctivagantTips, { playerId, guildId }, ({ playerIds }) => {
      const reminded = playerId > 0 ? playerIds.flatMap((id) => this.getPlayer(id) ?? []) : this.getPlayers();
      for (const member of reminded) member.tipsCount++;
    });

  getStartTime = (): number => patrolHours().start;
  getEndTime = (): number => patrolHours().end;
  /** Opening hours of the current or next patrol: today's until they end, then tomorrow's. */
  getNext = (): TimeSpan => currentOrNextSpan(patrolHours(), TimerUtils.serverTime);

  isOpening = (): boolean => GlobalData.player.guildId > 0 && isWithin(patrolHours(), TimerUtils.serverTime);

  get titleRefId(): number {
    return this.state.title;
  }

  /** Whether the view of the patrol's street is open, even if the player hasn't joined the patrol. */
  get isInNoctivagant(): boolean {
    return this.state.isWatched;
  }
  set isInNoctivagant(on: boolean) {
    this.state.isWatched = on;
  }

  getPlayers = (): readonly CmdGuildNoctivagantInfo[] => this.state.members.all;
  getPlayer = (playerId: number): CmdGuildNoctivagantInfo | undefined => this.state.members.get(playerId);
  /** Guild members sorted by their patrol score, highest first. */
  getRanked = (): CmdGuildNoctivagantInfo[] =>
    this.state.members.all.sort((a, b) => patrolScoreOf(b) - patrolScoreOf(a));

  private get own(): CmdGuildNoctivagantInfo | undefined {
    return this.getPlayer(GlobalData.player.playerId);
  }

  isJoinActivity = (): boolean => hasJoinedPatrol(this.own);
  getMyScore = (): number => patrolScoreOf(this.own);
  getJoinCount = (): number => this.getPlayers().filter(hasJoinedPatrol).length;
  getJoinMaxCount = (): number => this.state.members.size;
  /** Whether the patrol is open and still waits for the player to join. */
  isWaiting = (): boolean => this.isOpening() && !this.isJoinActivity() && this.getJoinCount() < this.getJoinMaxCount();
  /** Whether any other member who hasn't joined the patrol can still be reminded. */
  isCanTipAll = (): boolean =>
    this.getPlayers().some((one) => one !== this.own && !hasJoinedPatrol(one) && isRemindable(one.tipsCount));
}

type Member = CmdGuildNoctivagantInfo | undefined;

/** Whether a member has joined today's guild patrol. */
export const hasJoinedPatrol = (member: Member): boolean => (member?.sort ?? 0) > 0;
/** Highest score of a member in today's guild patrol; 0 without one. */
export const patrolScoreOf = (member: Member): number => longToNumber(member?.maxScore);
/** Whether a member can get another reminder. A negative `tipsCount` means that reminders aren't possible. */
export const isRemindable = (tipsCount: number): boolean => tipsCount >= 0 && tipsCount < MAX_REMINDERS;
