import { qualityNameColours } from '#assets/art/tokens';
import { ease } from '#engine/ease';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { tween } from '#engine/Tween';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Country, TalentGrowingType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { TipsManager } from '#kit/tips/TipsManager';
import { TalentRecruitEffectViewUI } from '#ui/talentRecruit/TalentRecruitEffectView';

const LIGHT = 'effect/talentRecruit/hbzm_wyd.sk';
const ARRIVAL = 'effect/talentRecruit/hbzm.sk';
const SOUND = '30jueseshengxing';
/** Backgrounds with rays, by the partner's quality from 1 (green) to 5 (red). */
const GROUNDS = [
  '',
  'ui/kit/scene/festiveGreen.png',
  'ui/kit/scene/festiveBlue.png',
  'ui/kit/scene/festiveViolet.png',
  'ui/kit/scene/festiveGold.png',
  'ui/kit/scene/festiveRed.png',
];
const LIGHT_MS = 100;
const INFO_MS = 500;
const FIRST_LINE = 22;

/** Presents the best partner that the player has just recruited, in an animation that can be skipped. */
export class TalentRecruitEffectView extends view(TalentRecruitEffectViewUI, eOpenRefId.talentRecruit)<
  readonly [talent: number]
> {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.imgSkip.clickHandler = () => this.destroy();
    ui.boxMask.on('click', this, () => {
      if (ui.boxMask.alpha > 0) this.destroy();
    });
  }

  protected override updateUI(): void {
    const { ui } = this;
    const row = TalentRefMgr.it.getTalentRefById(this.args[0]);
    if (!row) return;
    ui.imgGround.skin = GROUNDS[row.order] ?? '';
    ui.imgPeople.skin = PathUtil.getPaintingLargeBg(row);
    ui.txtName.text = row.name;
    ui.txtName.color = qualityNameColours[row.order] ?? ui.txtName.color;
    ui.txtNation.text = `${Language.p138}:${Country[row.country] ?? ''}`;
    ui.txtAttr.text = `${Language.p139}:${TalentGrowingType[row.growingType] ?? ''}`;
    ui.txtDesc1.text = row.desc.slice(0, FIRST_LINE);
    ui.txtDesc2.text = row.desc.slice(FIRST_LINE);
    TipsManager.instance.hideGains();
    this.play();
  }

  private play(): void {
    const { boxBack, boxEffect, boxInfo, boxMask } = this.ui;
    boxInfo.alpha = 0;
    boxMask.alpha = 0;
    boxBack.destroyChildren();
    boxEffect.destroyChildren();
    const light = boxBack.addChild(new Skeleton()).scale(2.2);
    light.alpha = 0;
    light.load(LIGHT, () => tween(light, { alpha: 1 }, LIGHT_MS));
    // `stopped` is also sent if the animation can't be loaded.
    const arrival = boxEffect.addChild(new Skeleton()).scale(1.2);
    arrival.once('stopped', this, this.showInfo);
    arrival.load(ARRIVAL, () => arrival.isLoaded && MusicManager.ins().playSound(SOUND), false).play();
  }

  private showInfo(): void {
    const { boxInfo, boxMask, imgPeople } = this.ui;
    imgPeople.sway.from({ scaleX: 0.7, scaleY: 0.7, y: 60 }, INFO_MS, ease.backOut);
    tween(boxInfo, { alpha: 1 }, INFO_MS, {
      done: () => {
        boxMask.alpha = 1;
      },
    });
  }
}
