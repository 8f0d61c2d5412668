import { FightUtil } from '#features/partners/fight/FightUtil';
import { AppFacade } from '#framework/facade/AppFacade';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import { type CmdBuildingCatVO, CmdBuildingDailyRewardRspMsg } from '#protocol/net';
import { LuckyCatVO } from './LuckyCatVO';

/** The player's lucky cats: pets that raise the income of their shop and give bells and daily rewards. */
export class LuckyCatProxy extends StateProxy<KeyedList<LuckyCatVO>> {
  static override readonly NAME: string = 'LuckyCatProxy';
  declare static readonly re: LuckyCatProxy;

  protected fresh(): KeyedList<LuckyCatVO> {
    return new KeyedList(({ buildingRefId }) => buildingRefId);
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.BuildingBellCreateBc, this, ({ buildingRefId, posRefId }) => {
      const cat = this.getLuckyCatVO(buildingRefId);
      if (cat) cat.posRefId = [...cat.posRefId, ...posRefId];
    });
    handleBroadcast(CmdCode.BuildingCatActiveBc, this, ({ buildingRefId, catLevel }) =>
      this.setLevel(buildingRefId, catLevel),
    );
  }

  /** At midnight, sends an empty `BuildingDailyReward` response, so that the views show the new daily rewards. */
  override dealOClock(): void {
    AppFacade.it.tell(CmdCode.BuildingDailyReward, new CmdBuildingDailyRewardRspMsg());
  }

  setLuckyCatInfos(records: readonly CmdBuildingCatVO[]): void {
    for (const record of records) this.recordOf(record.buildingRefId).setData(record);
  }

  private recordOf(building: number): LuckyCatVO {
    const known = this.getLuckyCatVO(building);
    if (known) return known;
    const cat = new LuckyCatVO(building);
    this.state.patch([cat]);
    return cat;
  }

  private setLevel(building: number, level: number): void {
    FightUtil.changeProfit(() => {
      this.recordOf(building).catLevel = level;
    });
  }

  getLuckyCatVO = (building: number): LuckyCatVO | undefined => this.state.get(building);
  isBuyLuckyCat = (building: number): boolean => (this.getLuckyCatVO(building)?.catLevel ?? 0) > 0;
  /** Money per minute that the cat adds to its shop, before percentage bonuses. */
  getEffect = (building: number): number => this.getLuckyCatVO(building)?.getEffect() ?? 0;

  sendBuildingCatLevelUp = (buildingRefId: number) =>
    request(CmdCode.BuildingCatLevelUp, { buildingRefId }, (answer) =>
      this.setLevel(answer.buildingRefId, answer.level),
    );

  /** Claims the rewards for all bells that the cat has dropped in a shop. */
  sendBuildingBellReward = (buildingRefId: number) =>
    request(CmdCode.BuildingBellReward, { buildingRefId }, (answer) => {
      const cat = this.getLuckyCatVO(answer.buildingRefId);
      if (cat) cat.posRefId = [];
    });

  sendBuildingDailyReward = (buildingRefId: number) =>
    request(CmdCode.BuildingDailyReward, { buildingRefId }, (answer) => {
      const cat = this.getLuckyCatVO(answer.buildingRefId);
      if (cat) cat.lastDailyRewardTime = longToNumber(answer.lastDailyRewardTime);
    });
}
