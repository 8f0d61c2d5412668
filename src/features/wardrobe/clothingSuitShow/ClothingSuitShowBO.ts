import { GlobalData } from '#data/player/GlobalData';
import type { CommonMyRankVO, CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { ClothingSuitRefMgr, type Suit } from '#features/wardrobe/dress/DressRefs';
import { Minute } from '#framework/constants';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import {
  type CmdClothingSuitShowChooseInfo,
  type CmdClothingSuitShowGlobalInfo,
  type CmdClothingSuitShowHelp,
  type CmdClothingSuitShowInfo,
  type CmdClothingSuitShowInfoRspMsg,
  CmdClothingSuitShowSeatInfo,
  type CmdClothingSuitShowVisitRspMsg,
  type CmdItemVO,
} from '#protocol/net';
import { ClothingSuitShowRefMgr, ClothingSuitShowSeatRefMgr } from './SuitShowRefs';
import { NO_OWNER, type SuitShowTheme, suitBonus, sumSuitBonuses, themeSuitTypes } from './SuitShowRules';

/** Suit listed for a display stand of the suit show, with the id of the suit's owner. */
export interface ClothingSuitShowaAssistBO {
  readonly clothingSuitRef: Suit;
  /** Id of the suit's owner: the player, or the lender of a borrowed suit. */
  readonly tarPlayerId: number;
}

type Seats = KeyedList<CmdClothingSuitShowSeatInfo>;
const seatsOf = ({ seatInfos }: CmdClothingSuitShowInfo): Seats => {
  const seats: Seats = new KeyedList(({ seatRefId }) => seatRefId);
  seats.fill(seatInfos);
  return seats;
};

/** Returns the data of a display stand (`seat`). If the server sent none, returns an empty stand. */
const seatIn = (seats: Seats | undefined, seatRefId: number): CmdClothingSuitShowSeatInfo =>
  seats?.get(seatRefId) ?? new CmdClothingSuitShowSeatInfo({ seatRefId, playerId: NO_OWNER });

/** Client state of the suit show, where suits on display stands (`seats`) earn income. */
export class ClothingSuitShowBO {
  /** Display stands, by theme id. */
  private readonly seats = new Map<number, Seats>();
  private visited: CmdClothingSuitShowVisitRspMsg | null = null;
  private visitedSeats: Seats | undefined;
  private calculatedTime = 0;
  private accRewardTime = 0;
  private rewards: readonly CmdItemVO[] = [];
  globalInfo: CmdClothingSuitShowGlobalInfo | null = null;
  /**
   * Borrowed suits: requests from the player (`ask`), requests to the player (`receive`), and suits that the player can
   * borrow (`chooseInfo`).
   */
  ask: readonly CmdClothingSuitShowHelp[] = [];
  receive: readonly CmdClothingSuitShowHelp[] = [];
  chooseInfo: readonly CmdClothingSuitShowChooseInfo[] = [];
  /** Whether another player has asked to borrow a suit since the player last viewed the requests. */
  isAsked = false;
  /** Rows of the ranking that was loaded last, either for the current or for the previous theme. */
  ranks: readonly CommonRankVO[] = [];
  myRank: CommonMyRankVO | null = null;

  // Methods that store server responses

  setClothingSuitShowInfo(answer: CmdClothingSuitShowInfoRspMsg): void {
    const { globalInfo, showInfo, ask } = answer;
    this.globalInfo = globalInfo ?? null;
    this.ask = ask;
    for (const show of showInfo) this.setShowInfo(show);
    this.setReward(answer);
  }

  /** Updates only the display stands that the message contains. */
  setShowInfo(show: CmdClothingSuitShowInfo | null | undefined): void {
    if (!show) return;
    const known = this.seats.get(show.type);
    if (known) known.patch(show.seatInfos);
    else this.seats.set(show.type, seatsOf(show));
  }

  /** Replaces all display stands of the theme. Stands that the message doesn't contain become empty. */
  setWholeShow(show: CmdClothingSuitShowInfo | null | undefined): void {
    if (show) this.seats.set(show.type, seatsOf(show));
  }

  /** Updates the uncollected income. Keeps the old `calculatedTime` if the response contains none. */
  setReward(answer: {
    readonly accRewardTime: number | bigint;
    readonly rewards?: readonly CmdItemVO[];
    readonly calculatedTime?: number | bigint;
  }): void {
    const { accRewardTime, rewards = [], calculatedTime } = answer;
    this.accRewardTime = longToNumber(accRewardTime);
    this.rewards = rewards;
    if (calculatedTime !== undefined) this.calculatedTime = longToNumber(calculatedTime);
  }

  setVisit(answer: CmdClothingSuitShowVisitRspMsg): void {
    this.visited = answer;
    this.visitedSeats = answer.showInfo ? seatsOf(answer.showInfo) : undefined;
  }

  // Running theme, and income that the player hasn't collected yet

  /** Returns the running theme, or null until the server has answered. */
  getCurClothingSuitShowRef(): SuitShowTheme | null {
    return ClothingSuitShowRefMgr.it.getClothingSuitShowRefById(this.globalInfo?.type ?? 0);
  }

  /** Server time since which the uncollected income has accumulated, rounded down to a full minute. */
  getCalculatedTime = (): number => this.calculatedTime - (this.calculatedTime % Minute);
  /** Number of minutes for which the player hasn't collected the income, as of the last response. */
  getAccRewardTime = (): number => this.accRewardTime;
  /** Amount of uncollected income, as of the last response. */
  getReward = (): number => longToNumber(this.rewards[0]?.count);

  // Display stands ("seats" in names), and the suits on them

  getCmdClothingSuitShowSeatInfo(type: number, seatId: number): CmdClothingSuitShowSeatInfo {
    return seatIn(this.seats.get(type), seatId);
  }

  getCmdClothingSuitShowSeatInfos(type: number): CmdClothingSuitShowSeatInfo[] {
    return ClothingSuitShowSeatRefMgr.it
      .getRefs()
      .map(({ clothingSuitShowSeatRefId }) => this.getCmdClothingSuitShowSeatInfo(type, clothingSuitShowSeatRefId));
  }

  getSuitRefIdClothingSuitShowSeatInfo(
    type: number,
    suitRefId: number,
    ownerId = GlobalData.player.playerId,
  ): CmdClothingSuitShowSeatInfo | undefined {
    return this.getCmdClothingSuitShowSeatInfos(type).find(
      (seat) => seat.suitRefId === suitRefId && seat.playerId === ownerId,
    );
  }

  /** Total income bonus from the suits on the theme's display stands, in percent. */
  bonusOn(theme: SuitShowTheme): number {
    const seats = this.getCmdClothingSuitShowSeatInfos(theme.clothingSuitShowRefId);
    const shown = seats.filter(({ playerId }) => playerId > 0);
    return sumSuitBonuses(
      shown.map(({ suitRefId }) => {
        const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
        return { bonus: suit ? suitBonus(theme, suit) : 0 };
      }),
    );
  }

  /** Suits for a display stand: suits that fit the theme, owned or not, and suits borrowed from other players. */
  getThemeSuit(theme: SuitShowTheme): ClothingSuitShowaAssistBO[] {
    const fitting = ClothingSuitRefMgr.it
      .getSuitByType(themeSuitTypes(theme))
      .map((clothingSuitRef) => ({ clothingSuitRef, tarPlayerId: GlobalData.player.playerId }));
    return [...fitting, ...this.getLentSuits()];
  }

  // Suits borrowed from other players

  getLentSuits(): ClothingSuitShowaAssistBO[] {
    return this.ask
      .filter(({ isAgree }) => isAgree)
      .flatMap(({ suitRefId, targetId }) => {
        const clothingSuitRef = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
        return clothingSuitRef ? { clothingSuitRef, tarPlayerId: targetId } : [];
      });
  }

  /** Returns the status of the player's request to borrow a suit from another player, or null without a request. */
  isRequestClothingSuit(targetId: number, suitRefId: number): 'agreed' | 'waiting' | null {
    const wish = this.ask.find((one) => one.targetId === targetId && one.suitRefId === suitRefId);
    if (!wish) return null;
    return wish.isAgree ? 'agreed' : 'waiting';
  }

  // Suit show of another player, loaded when the player visits it

  getTarPlayerName = (): string => this.visited?.targetName ?? '';
  getShowTarPlayerSeatInfo = (seatId: number): CmdClothingSuitShowSeatInfo => seatIn(this.visitedSeats, seatId);
}
