import type { RowOf } from '#data/ref/table';
import { compareTasks } from '#features/town/task/TaskRules';
import { singleton } from '#framework/singleton';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { type CmdSharePlayerVO, type CmdShareTaskVO, CmdShareType, type CmdShareVO, TaskState } from '#protocol/net';
import { ShareConfigRefMgr, ShareTaskRefMgr } from './ShareRefs';
import { shareCooldown } from './ShareRules';
import type { shareConfigRef, shareTaskRef } from './tables';

export type ShareConfigRef = RowOf<typeof shareConfigRef>;
export type ShareTaskRef = RowOf<typeof shareTaskRef>;

/** Kind of invitation task. Each kind adds up one value of all invited friends: grade, income or VIP level. */
export enum WxShareTaskType {
  SFLevel = 1,
  Money = 2,
  VIP = 3,
}

/** Today's shares of one kind: their number, the daily maximum and the end of the cooldown. */
export interface ShareState {
  readonly done: number;
  readonly max: number;
  /** End of the cooldown between two shares, in server time. The current time if there is no cooldown. */
  readonly free: number;
}

/** Stores how often the player has shared the game, the invited friends, and the friend who invited the player. */
export class WxShareMgr {
  static get it(): WxShareMgr {
    return singleton(this);
  }

  private readonly shares = new KeyedList<CmdShareVO>(({ type }) => type);
  private readonly tasks = new KeyedList<CmdShareTaskVO>(({ refId }) => refId);
  private readonly invited = new KeyedList<CmdSharePlayerVO>(({ playerId }) => playerId);
  inviter: CmdSharePlayerVO | null = null;
  dailyInviteCount = 0;
  /** The player's own invitation code, for friends to enter. */
  InvitationCode = '';

  clear(): void {
    for (const records of [this.shares, this.tasks, this.invited]) records.fill([]);
    this.inviter = null;
    this.dailyInviteCount = 0;
    this.InvitationCode = '';
  }

  get invitees(): readonly CmdSharePlayerVO[] {
    return this.invited.all;
  }

  getShareConfigRef(kind: CmdShareType): ShareConfigRef | null {
    return ShareConfigRefMgr.it.getShareConfigRefById(kind);
  }

  getShareVO(kind: CmdShareType): CmdShareVO | undefined {
    return this.shares.get(kind);
  }

  getShareTaskVO(refId: number): CmdShareTaskVO | undefined {
    return this.tasks.get(refId);
  }

  updateShareVos(records: readonly CmdShareVO[]): void {
    this.shares.patch(records);
  }

  updateTasks(records: readonly CmdShareTaskVO[]): void {
    this.tasks.patch(records);
  }

  updateInviter(inviter: CmdSharePlayerVO | null): void {
    this.inviter = inviter;
  }

  updateInvitees(records: readonly CmdSharePlayerVO[]): void {
    this.invited.patch(records);
  }

  /** Returns the number of today's shares and the cooldown. Invitations count only when a friend has joined. */
  stateOf(kind: CmdShareType): ShareState {
    const config = this.getShareConfigRef(kind);
    const record = this.getShareVO(kind);
    const done = kind === CmdShareType.FriendShare ? this.dailyInviteCount : (record?.count ?? 0);
    const max = config?.shareCount ?? 0;
    const now = TimerUtils.serverTime;
    const wait =
      config && record && done < max ? shareCooldown(longToNumber(record.lastShareTime), config.CDTime, now) : 0;
    return { done, max, free: now + wait };
  }

  /** Returns the tasks of a kind. Tasks with a reward to claim come first, claimed tasks last. */
  getTaskRefs(taskKind: WxShareTaskType): ShareTaskRef[] {
    const orderOf = ({ refId }: ShareTaskRef) => ({
      sort: refId,
      state: this.getShareTaskVO(refId)?.state ?? TaskState.UnAccepted,
    });
    const rows = ShareTaskRefMgr.it.getShareTaskRefsByType(taskKind);
    return rows.sort((a, b) => compareTasks(orderOf(a), orderOf(b)));
  }

  get hasReward(): boolean {
    return this.tasks.all.some(({ state }) => state === TaskState.Achieved);
  }

  getHasReward(taskKind: WxShareTaskType): boolean {
    return this.getTaskRefs(taskKind).some(({ refId }) => this.getShareTaskVO(refId)?.state === TaskState.Achieved);
  }

  /** Always false: mini-game hosts forbid badges that ask players to share. */
  readonly hasWxDayShareTimes = false;
  readonly hasWxFriendInviteTimes = false;
}
