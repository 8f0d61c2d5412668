import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import { type CmdFuncForeShowInfo, TaskState } from '#protocol/net';

/** Game features that are announced before they unlock, and whether the player has claimed the reward for each. */
export class FuncForeshowProxy extends StateProxy<KeyedList<CmdFuncForeShowInfo>> {
  static override readonly NAME: string = 'FuncForeshowProxy';
  declare static readonly re: FuncForeshowProxy;

  protected fresh(): KeyedList<CmdFuncForeShowInfo> {
    return new KeyedList(({ refId }) => refId);
  }

  override onRegister(): void {
    AppFacade.it.listen(this, { [CmdCode.FuncOpenBc]: this.onOpened });
  }

  /** Marks the rewards for newly unlocked game features as claimable, because the server only reports the unlocking. */
  private onOpened(opened: readonly number[]): void {
    const reached = opened.map((fnId) => this.state.get(fnId)).filter((info) => info?.state === TaskState.Accepted);
    for (const info of reached) Object.assign(info!, { state: TaskState.Achieved, progress: 1 });
  }

  getInfo(fnId: number): CmdFuncForeShowInfo | null {
    return this.state.get(fnId) ?? null;
  }

  /** Whether the game feature is still locked, or its reward unclaimed. */
  isPending(fnId: number): boolean {
    const info = this.getInfo(fnId);
    return info !== null && info.state !== TaskState.Finished;
  }

  isClaimable(fnId: number): boolean {
    return this.isPending(fnId) && OpenMgr.checkOpenId(fnId);
  }

  sendFuncForeShowInfo = () => request(CmdCode.FuncForeShowInfo, null, ({ infos }) => this.state.fill(infos));

  sendFuncForeShowReward = (refId: number) =>
    request(CmdCode.FuncForeShowReward, { refId }, ({ info }) => {
      if (info) this.state.patch([info]);
    });
}
