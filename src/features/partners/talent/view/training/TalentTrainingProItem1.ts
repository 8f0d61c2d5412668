import { fullAttributeName } from '#features/partners/fight/attributes';
import { eAttributeType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { TalentTrainingProItem1UI } from '#ui/talent/training/TalentTrainingProItem1';

const ICONS: Readonly<Record<number, string>> = { 1: 'chart', 2: 'chat', 3: 'speech', 4: 'tea', 5: 'wisdom' };

/** List item of `TalentTrainingDialog`: an attribute of a partner, with its training progress. */
export class TalentTrainingProItem1 extends TalentTrainingProItem1UI {
  private talent = 0;

  set selected(on: boolean) {
    this.imgOn.visible = on;
  }

  setData(talent: number, type: number, now: number, most: number): void {
    const leap = this.lbDesc.getScript(CommonLabelEffectScript);
    if (talent !== this.talent) leap.forget();
    this.talent = talent;
    this.imgIcon.skin = `ui/kit/icon/${ICONS[type]}.png`;
    this.lbName.text = type === eAttributeType.operate ? Language.p754 : fullAttributeName(type);
    this.lbDesc.text = `${MathUtil.brief(now)}/${MathUtil.brief(most)}`;
    this.viewExpBall.value = most > 0 ? now / most : 0;
    leap.updateNumber(now);
  }
}
