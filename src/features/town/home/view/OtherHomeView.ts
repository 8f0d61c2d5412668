import { clock } from '#engine/Clock';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { homeSoulmateClothes } from '#features/story/soulmate/SoulmateRefs';
import { showSoulmateModel } from '#features/story/soulmate/view/showSoulmate';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { sendOnce } from '#framework/net/sendOnce';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import type { CmdOtherHomeInfoRspMsg, CmdOtherPlayerDescVO } from '#protocol/net';
import { HomeViewUI } from '#ui/home/HomeView';
import { addFigure, clothesWornAtHome, showFurniture, showHomeBackground } from './residence';

type HomeOwner = Pick<CmdOtherPlayerDescVO, 'playerId' | 'serverId' | 'makeMoneySpeed'>;

/** Home of another player, opened from the public profile. */
export class OtherHomeView extends view(HomeViewUI)<HomeOwner> {
  static override readonly NAME: string = 'OtherHomeView';
  private home: CmdOtherHomeInfoRspMsg | null = null;

  protected override onInitUI(): void {
    const { ui } = this;
    showHomeBackground(ui);
    showFurniture(ui);
    ScreenAdapter.adjustBigMap(ui.bg);
    for (const own of [ui.boxDress, ui.boxHoney, ui.boxDesignWorkshop, ui.boxFarm, ui.imgRename]) {
      own.visible = false;
    }
    // The wardrobe is hidden here, so the soulmate's tea table takes its position.
    ui.boxSoulmate.x = ui.boxDress.x;
    ui.boxSoulmate.on('click', this, () => {
      const soulmate = this.home?.soulmate;
      if (soulmate) pushView(ui.boxSoulmate, 'OtherSoulmateDialog', [soulmate]);
    });
    ui.boxManor.visible = OpenMgr.checkOpenId(eOpenRefId.manor);
    ui.boxManor.on('click', this, () => gameHooks.showTips(this.home?.unlockHome ? Language.p171 : Language.t37));
    ui.boxMakeMoneySpeed.visible = true;
    ui.boxCommon.visible = true;
    const doors = [
      [ui.btnTalent, 'OtherBattleTalentDialog'],
      [ui.btnBuild, 'FriendMakeMoneyDialog'],
      [ui.boxMakeMoneySpeed, 'FriendMakeMoneyDialog'],
    ] as const;
    for (const [door, view] of doors) {
      door.on('click', this, () => pushView(door, view, [this.args.playerId, this.args.serverId]));
    }
    ui.titleName.text = Language.y127;
    clock.frameOnce(1, this, () => ui.panel.scrollTo(ui.sp.x * ui.bg.scaleX - ui.panel.width / 2, 0));
  }

  /**
   * Loads the player's home. The view may be opened again for another player during the request, so an outdated
   * response is ignored.
   */
  protected override updateUI(): void {
    const { ui, args: card } = this;
    this.home = null;
    ui.boxFemale.destroyChildren();
    ui.boxMale.destroyChildren();
    ui.boxSoulmate.visible = false;
    ui.txtProfit.text = `${MathUtil.brief(longToNumber(card.makeMoneySpeed))}/${Language.p159}`;
    void sendOnce(card, () => FriendProxy.re.sendOtherHomeInfo(card.playerId, card.serverId)).then((home) => {
      if (home && this.args === card && !ui.destroyed) this.fill(home);
    });
  }

  private fill(home: CmdOtherHomeInfoRspMsg): void {
    this.home = home;
    const { boxFemale, boxMale, boxSoulmate } = this.ui;
    void addFigure(boxFemale).wear(clothesWornAtHome(home.clothingInfo?.look?.clothingRefId ?? []));
    showSoulmateModel(boxMale, homeSoulmateClothes(home.soulmateInfo));
    boxSoulmate.visible = !!home.soulmate;
  }
}
