import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import type { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { rankEntryOf } from '#features/contests/rank/view/ranked';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { WidgetDressCollection } from '#features/wardrobe/dress/view/script/WidgetDressCollection';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { BuildingStarRankViewUI } from '#ui/buildingStar/BuildingStarRankView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { seasonAuditions } from '../BuildingStarRules';
import { roleWithPlay } from './onSet';
import { ownTheatreRank } from './ownTheatreRank';

const SLIDE_MS = 500;
const AWAY = -420;

/** Ranking of the candidates for a theatre role, with their outfits and the time left in the audition. */
export class BuildingStarRankView extends view(BuildingStarRankViewUI, eOpenRefId.BuildingStar)<
  readonly [auditionId: number, roleId: number]
> {
  protected override listens(): EventHandlers {
    return onAny([NotifyName.DRESS_COLLECTION_CLOSE], () => this.slide(AWAY));
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const [auditionId, roleId] = this.args;
    const part = roleWithPlay(roleId);
    const { openTime } = BuildingStarProxy.re.buildingStarMainVO;
    const window = seasonAuditions(openTime).find(({ refId }) => refId === auditionId);
    if (part) ui.lb1.text = `《${part.play.rankName}》${Language.x98}`;
    ui.timeLine.until(window?.end ?? 0);
    bindRankPage(ui, [{ label: '', load: () => this.load() }]);
    const collection = ui.viewClothes.addScript(WidgetDressCollection);
    ui.btnClothes.on('click', this, () => {
      const chosen = BuildingStarProxy.re.rankList[ui.listRank.selectedIndex];
      if (!chosen) return;
      collection.clothes = candidateClothes(chosen);
      this.slide(0);
    });
  }

  private async load(): Promise<RankingData> {
    const { re } = BuildingStarProxy;
    await re.sendBuildingStarAuditionRank(...this.args);
    return {
      rows: re.rankList.map((row) => {
        const outfit = candidateClothes(row);
        return { ...rankEntryOf(row), ...(outfit.length > 0 && { clothes: async () => outfit }) };
      }),
      own: ownTheatreRank(re.myRankVO),
    };
  }

  private slide(right: number): void {
    tween(this.ui.viewClothes, { right }, SLIDE_MS, { ease: ease.expoInOut });
  }
}

/** Clothes that a candidate wore in the audition. The server sends them as "501101#502101". */
const candidateClothes = (row: CommonRankVO): number[] =>
  DressUtil.receivedClothes(row.data.extInfo.split('#').map(Number));
