import { GlobalData } from '#data/player/GlobalData';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdFashionShowInfoRspMsg } from '#protocol/net';
import { type SuitShowTheme, themeSuitTypes } from './SuitShowRules';

/** Suit with its owner. The suit is on a display stand or offered to other players ("help" in names). */
export interface HelpSuitVO {
  readonly playerId: number;
  /** Id of the suit. 0 for an empty display stand. */
  readonly suitRefId: number;
  readonly playerName: string;
}

interface Help {
  /** Suit that the player lends to all others, how often others have used the suit, and when it was offered. */
  myHelpSuit: HelpSuitVO | null;
  usedCount: number;
  setHelpTime: number;
  /** Suit that another player offers to this player. */
  otherHelpSuit: HelpSuitVO | null;
  /** Suits on display ("in battle" in names), by theme id and seat id. */
  readonly battleSuit: Map<number, Map<number, HelpSuitVO>>;
}

interface Entry {
  readonly theme: number;
  readonly seat: number;
  readonly suit: number;
  readonly owner: number;
}

const bonusOf = (suit: number): number => ClothingSuitRefMgr.it.getClothingSuitRefById(suit)?.clothingSuitShowBuff ?? 0;

/** State of an alternative suit show that no view uses. The game's suit show uses `ClothingSuitShowProxy`. */
export class FashionShowProxy extends StateProxy<Help> {
  static override readonly NAME: string = 'FashionShowProxy';
  declare static readonly re: FashionShowProxy;

  protected fresh(): Help {
    return { myHelpSuit: null, usedCount: 0, setHelpTime: 0, otherHelpSuit: null, battleSuit: new Map() };
  }

  /** Asks the server to put these suits on display. One request can fill several display stands. */
  sendCmdFashionShowTakeSuitReqMsg = (entries: readonly Entry[]) =>
    request(CmdCode.FashionShowTakeSuit, {
      battleInfos: entries.map(({ theme: showRefId, seat: seatRefId, suit: suitRefId, owner: suitPlayerId }) => ({
        showRefId,
        seatRefId,
        suitInfo: { suitRefId, suitPlayerId },
      })),
    });

  /**
   * Stores a server response and notifies listeners. If the response lacks `myHelpSuit`, the player's own offer is
   * kept. If it lacks `otherHelpSuit`, the other player's offer is cleared.
   */
  postFashionShowInfo(info: CmdFashionShowInfoRspMsg): CmdFashionShowInfoRspMsg {
    const { myHelpSuit: own, otherHelpSuit: other, infos } = info;
    const { state } = this;
    if (own) {
      state.myHelpSuit = { playerId: own.suitPlayerId, suitRefId: own.suitRefId, playerName: '' };
      state.usedCount = own.helpCount;
      state.setHelpTime = longToNumber(own.setTime);
    }
    state.otherHelpSuit = other
      ? { playerId: other.suitPlayerId, suitRefId: other.suitRefId, playerName: other.playerName }
      : null;
    for (const { showRefId, seatInfos } of infos) {
      const seats = state.battleSuit.get(showRefId) ?? new Map<number, HelpSuitVO>();
      state.battleSuit.set(showRefId, seats);
      for (const { seatRefId, playerId, suitRefId } of seatInfos) {
        seats.set(seatRefId, { playerId, suitRefId, playerName: '' });
      }
    }
    AppFacade.it.eventAll(CmdCode.FashionShowInfo, info);
    return info;
  }

  /**
   * Whether a badge should suggest a better suit than the weakest one on display. A suit offered by another player
   * counts only if no borrowed suit is on display yet.
   */
  hasRedType(theme: SuitShowTheme): boolean {
    const seated = [...(this.state.battleSuit.get(theme.clothingSuitShowRefId)?.values() ?? [])];
    if (seated.length === 0) return false;
    const weakest = Math.min(...seated.map(({ suitRefId }) => bonusOf(suitRefId)));
    const own = GlobalData.player.playerId;
    const isHelped = seated.some(({ playerId, suitRefId }) => suitRefId > 0 && playerId !== own);
    const types = themeSuitTypes(theme);
    const isOn = (suit: number): boolean => seated.some(({ suitRefId }) => suitRefId === suit);
    const better = ClothingSuitRefMgr.it
      .getSuitByType(types)
      .filter(({ refId }) => DressProxy.re.isGetSuit(refId) && !isOn(refId));
    if (better.some(({ refId }) => bonusOf(refId) > weakest)) return true;
    const { otherHelpSuit } = this.state;
    const offered = otherHelpSuit && ClothingSuitRefMgr.it.getClothingSuitRefById(otherHelpSuit.suitRefId);
    return !isHelped && !!offered && types.includes(offered.suitTypeRefId) && offered.clothingSuitShowBuff > weakest;
  }
}
