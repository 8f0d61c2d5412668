import { proxyOf } from '#framework/facade/BaseProxy';
import { StateProxy } from '#framework/facade/StateProxy';
import { hear, request } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdSoulmateVO } from '#protocol/net';

/** How near somebody is to the player. */
export interface SoulmateInfoVO {
  readonly soulmateRefId: number;
  /** What he wears. */
  readonly clothingRefId: number;
  readonly soulmateIntimacyInfoVO: { readonly intimacy: number; readonly level: number };
}

type Told = Pick<CmdSoulmateVO, 'soulmateRefId' | 'intimacy'> & Partial<Pick<CmdSoulmateVO, 'clothingRefId'>>;

const infoOf = ({ soulmateRefId, intimacy, clothingRefId = 0 }: Told): SoulmateInfoVO => ({
  soulmateRefId,
  clothingRefId,
  soulmateIntimacyInfoVO: { intimacy: longToNumber(intimacy?.intimacy ?? 0), level: intimacy?.level ?? 0 },
});

/** Whom the player knows well. */
export class SoulmateProxy extends StateProxy<Keyed<SoulmateInfoVO>> {
  static override readonly NAME: string = 'SoulmateProxy';

  static get re(): SoulmateProxy {
    return proxyOf(this);
  }

  protected fresh(): Keyed<SoulmateInfoVO> {
    return new Keyed(({ soulmateRefId }) => soulmateRefId);
  }

  override onRegister(): void {
    hear(CmdCode.SoulmateUnlockBc, this, ({ soulmate }) => soulmate && this.state.patch([infoOf(soulmate)]));
    hear(CmdCode.SoulmateIntimacyInfoBc, this, (message) => {
      const known = this.getSoulmateInfo(message.soulmateRefId);
      if (known) this.state.patch([{ ...infoOf(message), clothingRefId: known.clothingRefId }]);
    });
  }

  getSoulmateInfo = (id: number): SoulmateInfoVO | undefined => this.state.get(id);

  sendSoulmateList = () =>
    request(CmdCode.SoulmateList, null, ({ soulmates }) => this.state.fill(soulmates.map(infoOf)));
}
