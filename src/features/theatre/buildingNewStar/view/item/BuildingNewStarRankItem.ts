import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { BuildingNewStarRankItemUI } from '#ui/buildingNewStar/item/BuildingNewStarRankItem';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';
import type { NewStarRole } from '../../BuildingStarNewRefs';

const [TAKEN, FREE, HEAT] = ['#d1763e', '#e55946', '#57a74f'];

/** Rank from 1 to 3 in the auditions, with its player and points, or the points that its role requires. */
export class BuildingNewStarRankItem extends BuildingNewStarRankItemUI {
  set dataSource(place: { readonly rank: number; readonly role: NewStarRole | undefined }) {
    this.setData(place.role, place.rank);
  }

  setData(role: NewStarRole | undefined, rank: number): void {
    const player = BuildingStarNewProxy.re.getCmdBuildingStarNewRankPlayer(rank);
    this.lblRank.text = `${rank}`;
    this.lblRole.text = role?.name ?? '';
    this.lblName.text = player?.playerName ?? Language.zz54;
    this.lblHotMun.text = `${player ? longToNumber(player.score) : (role?.heat ?? 0)}`;
    this.lblHotNeed.text = player ? Language.x181 : Language.x182;
    for (const label of [this.lblRank, this.lblRole, this.lblName, this.lblHotNeed])
      label.color = player ? TAKEN : FREE;
    this.lblHotMun.color = player ? HEAT : FREE;
  }
}
