import { GlobalData } from '#data/player/GlobalData';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdFarmlandVO } from '#protocol/net';
import { FarmUnlockRefMgr } from './FarmRefs';
import { canUnlockPlot, type FarmLandVO, findNextPlot, type PlotRow } from './FarmRules';

/** Unlocked plots of a farm, by plot number. */
export type FarmLands = KeyedList<FarmLandVO>;

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent when another player's farm has been loaded, with its plots. */
    [NotifyName.OTHER_FARM_INFO]: FarmLands;
  }
}

interface Farm {
  readonly lands: FarmLands;
  readonly select: number;
  readonly lastSelect: number;
}

const toFarmLandVO = ({ index, seedRefId, harvestTime }: CmdFarmlandVO): FarmLandVO => ({
  index,
  seedRefId,
  harvestTime: longToNumber(harvestTime),
});

function toFarmLandMap(farmland: readonly CmdFarmlandVO[] = []): FarmLands {
  const lands: FarmLands = new KeyedList(({ index }) => index);
  lands.patch(farmland.map(toFarmLandVO));
  return lands;
}

const farmBadgePath = (name = ''): string => {
  const farm = RPPathMgr.fnId2(eOpenRefId.leaf, eOpenRefId.farm);
  return name ? RPPathMgr.p2(farm, name) : farm;
};

/** Stores the player's farm, and sends requests about farms. */
export class FarmProxy extends StateProxy<Farm> {
  static override readonly NAME: string = 'FarmProxy';
  declare static readonly re: FarmProxy;

  protected fresh(): Farm {
    return { lands: toFarmLandMap(), select: 0, lastSelect: 0 };
  }

  /** The player's own plots. Locked ones have no entry. */
  get farmLands(): FarmLands {
    return this.state.lands;
  }

  /** Number of the selected plot; 0 if no plot is selected. */
  get select(): number {
    return this.state.select;
  }
  set select(index: number) {
    this.state = { ...this.state, select: index, lastSelect: this.state.select };
  }
  get lastSelect(): number {
    return this.state.lastSelect;
  }

  /** Loads the farm of any player. Only the player's own farm is stored. */
  async cmdFarmInfoReqMsg(playerId: number): Promise<FarmLands> {
    const answer = await SocketMgr.it.send(CmdCode.FarmInfo, { playerId });
    const lands = toFarmLandMap(answer.farmland);
    if (answer.playerId === GlobalData.player.playerId) {
      this.farmLands.patch(lands.all);
      AppFacade.it.tell(CmdCode.FarmInfo, answer);
    } else AppFacade.it.tell(NotifyName.OTHER_FARM_INFO, lands);
    return lands;
  }

  cmdFarmPlantTreeReqMsg = (index: number, seedRefId: number) =>
    request(CmdCode.FarmPlantTree, { index, seedRefId }, this.storePlot);

  /** Harvests one plot, or all ripe plots if `quick` is set. */
  cmdFarmHarvestReqMsg = (quick: boolean, index: number) =>
    request(CmdCode.FarmHarvest, { quick, index }, ({ farmland }) => this.farmLands.patch(farmland.map(toFarmLandVO)));

  cmdFarmUseFoodReqMsg = (index: number, foodRefId: number) =>
    request(CmdCode.FarmUseFood, { index, foodRefId }, this.storePlot);

  cmdFarmUnlockIndexReqMsg = (index: number) => request(CmdCode.FarmUnlockIndex, { index }, this.storePlot);

  private readonly storePlot = ({ farmland }: { readonly farmland: CmdFarmlandVO | null }): void => {
    if (farmland) this.farmLands.patch([toFarmLandVO(farmland)]);
  };

  canUnlock = (row: PlotRow | null | undefined): boolean => !!row && canUnlockPlot(row, GlobalData.player);

  /** Number of the plot that the player can unlock next; 0 if there is no such plot. */
  nextUnlock = (): number =>
    findNextPlot(FarmUnlockRefMgr.it.getRefs(), GlobalData.player, (index) => this.farmLands.has(index))?.refId ?? 0;

  readonly getRPPath = (): string => farmBadgePath();
  readonly getShopRPPath = (): string => farmBadgePath('FarmShop');
  readonly getPlantRPPath = (): string => farmBadgePath('imgPlant');
  readonly getRewardRPPath = (): string => farmBadgePath('imgOnceReward');
}
