import { FightProxy } from '#features/story/battle/FightProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import type { Answer } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdArenaRankVO, CmdTopInfo } from '#protocol/net';
import { ArenaChallengeHistoryVO, ArenaPlayerVO } from './ArenaPlayerVO';

interface Arena {
  /** The player's arena data: rank, power and unclaimed coins. */
  vo: ArenaPlayerVO | null;
  /** The player at rank 1. */
  topInfo: CmdTopInfo | null;
  arenaPlayerVOs: readonly ArenaPlayerVO[];
  arenaChallengeHistoryVOs: readonly ArenaChallengeHistoryVO[];
  /**
   * Result of the latest challenge: ranks and reward (`rank`), the player's new gallery (`curRefId`), and the whole
   * response (`rsp`).
   */
  rank: CmdArenaRankVO | null;
  curRefId: number;
  rsp: Answer<CmdCode.ArenaChallenge> | null;
}

/** State and requests of the arena, in which players challenge each other for ranks. */
export class ArenaProxy extends StateProxy<Arena> {
  static override readonly NAME: string = 'ArenaProxy';
  declare static readonly re: ArenaProxy;

  protected fresh(): Arena {
    return {
      vo: null,
      topInfo: null,
      arenaPlayerVOs: [],
      arenaChallengeHistoryVOs: [],
      rank: null,
      curRefId: 0,
      rsp: null,
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.ArenaRankBc, this, ({ currRank, playerVO, topInfo }) => {
      const { vo } = this.state;
      if (!vo) return;
      vo.currRank = currRank;
      if (playerVO) vo.setPurse(playerVO);
      this.state.topInfo = topInfo;
    });
  }

  get vo(): ArenaPlayerVO | null {
    return this.state.vo;
  }
  get topInfo(): CmdTopInfo | null {
    return this.state.topInfo;
  }
  get arenaPlayerVOs(): readonly ArenaPlayerVO[] {
    return this.state.arenaPlayerVOs;
  }
  get arenaChallengeHistoryVOs(): readonly ArenaChallengeHistoryVO[] {
    return this.state.arenaChallengeHistoryVOs;
  }
  get rank(): CmdArenaRankVO | null {
    return this.state.rank;
  }
  get curRefId(): number {
    return this.state.curRefId;
  }
  get rsp(): Answer<CmdCode.ArenaChallenge> | null {
    return this.state.rsp;
  }

  sendArenaInfo = () =>
    request(CmdCode.ArenaInfo, null, ({ vo, topInfo }) => {
      this.state.vo = new ArenaPlayerVO().setArenaPlayerVO(vo ?? {});
      this.state.topInfo = topInfo;
    });

  /** Fetches the opponents offered to the player. `refId`: the player's gallery. `refresh`: select new opponents. */
  sendArenaMatch = (refId: number, refresh = false) =>
    request(CmdCode.ArenaMatch, { refId, refresh }, ({ items }) => {
      this.state.arenaPlayerVOs = items.map((record) => new ArenaPlayerVO().setArenaPlayerVO(record));
    });

  /** Fetches the opponents that the player can challenge. `refresh`: select new opponents. */
  askForOpponents = (refresh = false) => this.sendArenaMatch(this.state.vo?.ref?.refId ?? 0, refresh);

  sendArenaChallenge = (playerId: number) =>
    FightProxy.re.asking(() => request(CmdCode.ArenaChallenge, { playerId }, (answer) => this.keepChallenge(answer)));

  keepChallenge(answer: Answer<CmdCode.ArenaChallenge>): void {
    const { rank, refId: curRefId, historyRank } = answer;
    Object.assign(this.state, { rank, curRefId, rsp: answer });
    if (this.state.vo) this.state.vo.historyRank = historyRank;
  }

  /** Wins several challenges at once, without battles. Only works against an opponent ranked below the player. */
  sendArenaFastChallenge = (playerId: number, count: number) =>
    request(CmdCode.ArenaFastChallenge, { playerId, count });

  sendArenaTakeReward = () =>
    request(CmdCode.ArenaTakeReward, null, ({ playerVO }) => void this.state.vo?.setPurse(playerVO ?? {}));

  sendArenaChallengeList = () =>
    request(CmdCode.ArenaChallengeList, null, ({ items }) => {
      this.state.arenaChallengeHistoryVOs = items.map((record) => new ArenaChallengeHistoryVO(record));
    });
}
