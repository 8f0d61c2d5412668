import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { CmdCode } from '#protocol/codes';
import type { CmdSoulmateVO } from '#protocol/net';

/** Soulmate (male companion) that a player has met, with his clothes and the player's intimacy with him. */
export interface SoulmateInfoVO {
  readonly soulmateRefId: number;
  readonly clothingRefId: number;
  readonly soulmateIntimacyInfoVO: { readonly intimacy: number; readonly level: number };
}

type Told = Pick<CmdSoulmateVO, 'soulmateRefId' | 'intimacy'> & Partial<Pick<CmdSoulmateVO, 'clothingRefId'>>;

export const toSoulmateInfo = ({ soulmateRefId, intimacy, clothingRefId = 0 }: Told): SoulmateInfoVO => ({
  soulmateRefId,
  clothingRefId,
  soulmateIntimacyInfoVO: { intimacy: longToNumber(intimacy?.intimacy), level: intimacy?.level ?? 0 },
});

interface Soulmates {
  readonly known: KeyedList<SoulmateInfoVO>;
  /** Id of the soulmate that the player has invited home; 0 if there is none. */
  favorite: number;
}

/** State of the soulmates that the player has met. */
export class SoulmateProxy extends StateProxy<Soulmates> {
  static override readonly NAME: string = 'SoulmateProxy';
  declare static readonly re: SoulmateProxy;

  protected fresh(): Soulmates {
    return { known: new KeyedList(({ soulmateRefId }) => soulmateRefId), favorite: 0 };
  }

  override onRegister(): void {
    handleBroadcast(
      CmdCode.SoulmateUnlockBc,
      this,
      ({ soulmate }) => soulmate && this.state.known.patch([toSoulmateInfo(soulmate)]),
    );
    handleBroadcast(CmdCode.SoulmateIntimacyInfoBc, this, (message) => {
      const known = this.getSoulmateInfo(message.soulmateRefId);
      if (known) this.state.known.patch([{ ...toSoulmateInfo(message), clothingRefId: known.clothingRefId }]);
    });
  }

  getSoulmateInfo = (id: number): SoulmateInfoVO | undefined => this.state.known.get(id);
  /** Soulmate that the player has invited home, if any. */
  getFavorite = (): SoulmateInfoVO | undefined => this.getSoulmateInfo(this.state.favorite);

  sendSoulmateList = () =>
    request(CmdCode.SoulmateList, null, ({ soulmates, favoriteRefId }) => {
      this.state.known.fill(soulmates.map(toSoulmateInfo));
      this.state.favorite = favoriteRefId;
    });

  sendSoulmateChooseFavorite = (soulmateRefId: number) =>
    request(CmdCode.SoulmateChooseFavorite, { soulmateRefId }, (answer) => {
      this.state.favorite = answer.soulmateRefId;
    });
}
