import { PathUtil } from '#framework/util/PathUtil';
import { TempleStatueUI } from '#ui/temple/TempleStatue';
import type { GodStage } from '../TempleRules';

type Pieces = Pick<GodStage, 'shenti' | 'pibo' | 'tou' | 'toushi' | 'youshouchi' | 'zuoshouchi'>;

const piece = (path: (name: string) => string, name: string): string => (name ? path(name) : '');

/** Statue of a god at a stage, covered with a cloth while the god is locked. */
export class TempleStatue extends TempleStatueUI {
  show(stage: Pieces | null | undefined): void {
    this.imgLockBg.visible = !stage;
    const { getTemple, getTempleStatue } = PathUtil;
    this.imgPibo.skin = piece(getTempleStatue, stage?.pibo ?? '');
    this.imgShenti.skin = piece(getTempleStatue, stage?.shenti ?? '');
    this.imgTou.skin = piece(getTemple, stage?.tou ?? '');
    this.imgToushi.skin = piece(getTemple, stage?.toushi ?? '');
    this.imgYoushouchi.skin = piece(getTemple, stage?.youshouchi ?? '');
    this.imgZuoshouchi.skin = piece(getTemple, stage?.zuoshouchi ?? '');
  }
}
