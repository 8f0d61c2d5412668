import { GlobalData } from '#data/player/GlobalData';
import type { CommonMyRankVO, CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { ClothingSuitRefMgr, type Suit } from '#features/wardrobe/dress/DressRefs';
import { Minute } from '#framework/constants';
import { Keyed } from '#framework/util/Keyed';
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
import { bonusOf, NOBODY, sumOf, type Theme, typesOf } from './SuitShowRules';

/** A suit that could go on a theme seat. */
export interface ClothingSuitShowaAssistBO {
  readonly clothingSuitRef: Suit;
  /** Whose it is. */
  readonly tarPlayerId: number;
}

type Seats = Keyed<CmdClothingSuitShowSeatInfo>;
const seatsOf = ({ seatInfos }: CmdClothingSuitShowInfo): Seats => {
  const seats: Seats = new Keyed(({ seatRefId }) => seatRefId);
  seats.fill(seatInfos);
  return seats;
};

/** The server leaves out who is empty. */
const seatIn = (seats: Seats | undefined, seatRefId: number): CmdClothingSuitShowSeatInfo =>
  seats?.get(seatRefId) ?? new CmdClothingSuitShowSeatInfo({ seatRefId, playerId: NOBODY });

/** What the player knows of the suit show. */
export class ClothingSuitShowBO {
  /** By theme. */
  private readonly seats = new Map<number, Seats>();
  private visited: CmdClothingSuitShowVisitRspMsg | null = null;
  private visitedSeats: Seats | undefined;
  private calculatedTime = 0;
  private accRewardTime = 0;
  private rewards: readonly CmdItemVO[] = [];
  globalInfo: CmdClothingSuitShowGlobalInfo | null = null;
  /** What she asked others for, what others ask her for, and what she could ask for. */
  ask: readonly CmdClothingSuitShowHelp[] = [];
  receive: readonly CmdClothingSuitShowHelp[] = [];
  chooseInfo: readonly CmdClothingSuitShowChooseInfo[] = [];
  /** Somebody asked since she last looked. */
  isAsked = false;
  /** Of the last board that was looked at. */
  ranks: readonly CommonRankVO[] = [];
  myRank: CommonMyRankVO | null = null;

  // What the server says

  setClothingSuitShowInfo(answer: CmdClothingSuitShowInfoRspMsg): void {
    const { globalInfo, showInfo, ask } = answer;
    this.globalInfo = globalInfo ?? null;
    this.ask = ask;
    for (const show of showInfo) this.setShowInfo(show);
    this.setReward(answer);
  }

  /** Seats that it doesn't name stay as they are. */
  setShowInfo(show: CmdClothingSuitShowInfo | null | undefined): void {
    if (!show) return;
    const known = this.seats.get(show.type);
    if (known) known.patch(show.seatInfos);
    else this.seats.set(show.type, seatsOf(show));
  }

  /** Seats that it doesn't name are empty now. */
  setWholeShow(show: CmdClothingSuitShowInfo | null | undefined): void {
    if (show) this.seats.set(show.type, seatsOf(show));
  }

  /** Only some answers say since when she earns. */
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

  // The theme that runs, and what it earns

  /** Nothing before the server has said which one it is. */
  getCurClothingSuitShowRef(): Theme | null {
    return ClothingSuitShowRefMgr.it.getClothingSuitShowRefById(this.globalInfo?.type ?? 0);
  }

  /** Since when she earns, in whole minutes. */
  getCalculatedTime = (): number => this.calculatedTime - (this.calculatedTime % Minute);
  /** For how many minutes she had earned when the server last counted. */
  getAccRewardTime = (): number => this.accRewardTime;
  /** And how much. */
  getReward = (): number => longToNumber(this.rewards[0]?.count);

  // Who is on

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

  /** What all that are on add while their theme runs, in percent. */
  bonusOn(theme: Theme): number {
    const seats = this.getCmdClothingSuitShowSeatInfos(theme.clothingSuitShowRefId);
    const shown = seats.filter(({ playerId }) => playerId > 0);
    return sumOf(
      shown.map(({ suitRefId }) => {
        const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
        return { bonus: suit ? bonusOf(theme, suit) : 0 };
      }),
    );
  }

  /** What could go on a theme seat: all suits of its types, hers or not, and those that others lend her. */
  getThemeSuit(theme: Theme): ClothingSuitShowaAssistBO[] {
    const fitting = ClothingSuitRefMgr.it
      .getSuitByType(typesOf(theme))
      .map((clothingSuitRef) => ({ clothingSuitRef, tarPlayerId: GlobalData.player.playerId }));
    return [...fitting, ...this.getLentSuits()];
  }

  // Lending

  getLentSuits(): ClothingSuitShowaAssistBO[] {
    return this.ask
      .filter(({ isAgree }) => isAgree)
      .flatMap(({ suitRefId, targetId }) => {
        const clothingSuitRef = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
        return clothingSuitRef ? { clothingSuitRef, tarPlayerId: targetId } : [];
      });
  }

  /** What became of her wish for it. */
  isRequestClothingSuit(targetId: number, suitRefId: number): 'agreed' | 'waiting' | null {
    const wish = this.ask.find((one) => one.targetId === targetId && one.suitRefId === suitRefId);
    if (!wish) return null;
    return wish.isAgree ? 'agreed' : 'waiting';
  }

  // Whom she visits

  getTarPlayerName = (): string => this.visited?.targetName ?? '';
  getShowTarPlayerSeatInfo = (seatId: number): CmdClothingSuitShowSeatInfo => seatIn(this.visitedSeats, seatId);
}
