import { GlobalData } from '#data/player/GlobalData';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { AstrologyResultUI } from '#ui/observatory/AstrologyResult';
import { ObservatoryProxy } from '../ObservatoryProxy';
import { ObservatoryUtils } from '../ObservatoryUtils';
import { hasLeftObservatory } from './hasLeftObservatory';

/** Result of an astrology question: three cards and their reading. */
export class AstrologyResult extends view(AstrologyResultUI)<string> {
  private get refMgr() {
    return ObservatoryProxy.re.getRefMgr(ObservatoryProxy.re.curActivityId ?? '');
  }

  protected override onInitUI(): void {
    const { box, btnDecode, imgBg, imgCard1, imgCard2, imgCard3, imgDecode, lblDecode, lblPlayer, viewMe } = this.ui;
    const { refMgr } = this;
    const reading = refMgr?.getAstrologyCardRef(refMgr.getAstrologyRef(this.args)?.result ?? 0);
    if (!refMgr || !reading) return;
    ObservatoryUtils.setViewSkin(refMgr.getConfigRef().type, imgBg);
    const faces = reading.groupId.split('#');
    for (const [i, card] of [imgCard1, imgCard2, imgCard3].entries())
      card.skin = `single/observatory/gxl_card_01_0${faces[i]}.png`;
    btnDecode.clickHandler = () => {
      btnDecode.visible = false;
      imgDecode.visible = true;
      lblDecode.text = reading.desc;
      // Enlarge the text's background downwards for long texts, so that the cards stay visible.
      const more = Math.max(0, lblDecode.contentHeight - lblDecode.height);
      lblDecode.height += more;
      imgDecode.height += more;
      imgDecode.centerY += more / 2;
      lblPlayer.text = GlobalData.player.nickname;
      viewMe.setData(GlobalData.player.personality);
      for (const place of [box, imgDecode]) place.clickHandler = () => this.destroy();
    };
  }

  protected override onClose(): void {
    const ending = this.refMgr?.getAstrologyRef(this.args)?.groupId ?? 0;
    if (!hasLeftObservatory()) ViewMgr.it.push('AstrologyFeedback', [Number.parseInt(this.args, 10), ending]);
  }
}
