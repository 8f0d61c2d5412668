import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import type { CmdDesignWorkShopSuitInfo } from '#protocol/net';
import { DesignWorkshopVO } from './DesignWorkshopVO';

/** State and requests of the design workshop, where the player makes clothes from patterns. */
export class DesignWorkshopProxy extends StateProxy<Map<number, DesignWorkshopVO>> {
  static override readonly NAME: string = 'DesignWorkshopProxy';
  declare static readonly re: DesignWorkshopProxy;

  protected fresh(): Map<number, DesignWorkshopVO> {
    return new Map();
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.DesignWorkShopSuitInfoChangeBc, this, ({ suitInfos }) => this.keep(suitInfos));
  }

  sendDesignWorkShopInfo = () => request(CmdCode.DesignWorkShopInfo, null, ({ suitInfos }) => this.keep(suitInfos));

  sendDesignWorkShopMakeClothes = (refId: number) =>
    request(CmdCode.DesignWorkShopMakeClothes, { refId }, ({ suitInfo }) => this.keep(suitInfo ? [suitInfo] : []));

  getInfoById(suitRefId: number): DesignWorkshopVO | undefined {
    return this.state.get(suitRefId);
  }

  private keep(records: readonly CmdDesignWorkShopSuitInfo[]): void {
    for (const record of records) {
      const known = this.state.get(record.suitRefId) ?? new DesignWorkshopVO();
      known.setData(record);
      this.state.set(record.suitRefId, known);
    }
  }
}
