import { ease } from '#engine/ease';
import { ZodiacLine } from '#features/partners/zodiac/view/item/ZodiacLine';
import { ZodiacPointView } from '#features/partners/zodiac/view/item/ZodiacPointView';
import { eTalentPotentialType } from '#framework/enums/talents';
import { getAngle3 } from '#framework/util/geometry';
import { PathUtil } from '#framework/util/PathUtil';
import { TalentPotentialStarMapItemUI } from '#ui/talent/potential/TalentPotentialStarMapItem';
import { TalentProficiencyRefMgr, TalentStarMapRefMgr } from '../../TalentRefs';

type Place = readonly [x: number, y: number];

const POINTS_PER_ROW = 9;

/**
 * Default position of a star map's point, used if `TalentStarMapRef` contains no positions. The points form a zigzag
 * line.
 */
const zigzagPosition = (_: unknown, i: number): Place => {
  const [line, place] = [Math.floor(i / POINTS_PER_ROW), i % POINTS_PER_ROW];
  return [40 + 75 * (line % 2 ? POINTS_PER_ROW - 1 - place : place), 50 + 100 * line + 24 * (place % 2)];
};

/** Star map: points joined by lines, on the picture of an animal. */
export class TalentPotentialStarMapItem extends TalentPotentialStarMapItemUI {
  private readonly stars = new Map<number, ZodiacPointView>();

  setStar(map: number, level: number): void {
    const row = TalentStarMapRefMgr.it.getTalentStarMapRefById(map);
    if (!row) return;
    this.imgStarMap.skin = PathUtil.getTalentPotentialStarMapBg(row.icon);
    this.boxLine.destroyChildren();
    this.boxStar.destroyChildren();
    this.stars.clear();
    const points = TalentProficiencyRefMgr.it.getTalentProficiencyRefByMapId(map);
    const places = (row.pos as readonly Place[] | null) ?? points.map(zigzagPosition);
    for (const [i, [x, y]] of places.slice(0, points.length).entries()) {
      const { type, level: own } = points[i]!;
      const star = new ZodiacPointView(map, type === eTalentPotentialType.STAR ? 1 : 2);
      star.state = own <= level ? 1 : 0;
      star.select = own === level + 1;
      star.anchorX = 0.5;
      star.anchorY = 0.5;
      this.boxStar.addChild(star.pos(x, y));
      this.stars.set(own, star);
      if (i > 0) this.join([x, y], places[i - 1]!, map, own <= level);
    }
  }

  /** Animates the point that was just lit, if it is on this map. */
  shine(level: number): void {
    this.stars.get(level)?.sway.from({ scaleX: 2, scaleY: 2 }, 600, ease.swingOut);
  }

  private join([x, y]: Place, [toX, toY]: Place, map: number, isLit: boolean): void {
    const line = new ZodiacLine(map);
    line.width = Math.hypot(toX - x, toY - y);
    line.rotation = getAngle3({ x, y }, { x: toX, y: toY });
    if (isLit) line.isActive();
    this.boxLine.addChild(line.pos(x, y));
  }
}
