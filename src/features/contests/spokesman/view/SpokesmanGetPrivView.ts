/*
 * Presents the privileges on the current spokesman's figure and lets the player put on the honours
 * that come with the office. The details button leads to the spokesman view and closes this one,
 * while the wear button leaves it open.
 */
import { PlayerProxy } from '#data/player/PlayerProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { SpokesmanGetPrivViewUI } from '#ui/spokesman/SpokesmanGetPrivView';
import { SpokesmanRewardRefMgr } from '../SpokesmanRefs';
import { listHonours } from '../SpokesmanRules';
import { currentSpokesmanClothes, showSpokesmanPrivileges } from './showSpokesmanPrivileges';

/** Tells the new spokesman about the privileges, and offers to wear the avatar frame, chat bubble and title. */
export class SpokesmanGetPrivView extends view(SpokesmanGetPrivViewUI) {
  protected override onInitUI(): void {
    const { btnDetails, btnWear, roleBox } = this.ui;
    // Null means that there are no clothes to show: the figure then gets an empty list and its box
    // is hidden.
    const clothes = currentSpokesmanClothes();
    showSpokesmanPrivileges(this.ui, clothes ?? []);
    roleBox.visible = clothes !== null;
    btnDetails.clickHandler = () => {
      pushView(btnDetails, 'SpokesmanCountView');
      this.destroy();
    };
    btnWear.clickHandler = async () => {
      const { requestChangePlayerPersonality } = PlayerProxy.re;
      // One request goes out for each honour, all at the same time. The tip appears only if
      // submit() returns a result, so a partly failed change isn't reported as done.
      const worn = await submit(btnWear, () =>
        Promise.all(
          listHonours(SpokesmanRewardRefMgr.it.getFirst()).map(([type, refId]) =>
            requestChangePlayerPersonality(type, refId),
          ),
        ),
      );
      if (worn) gameHooks.showTips(Language.x155);
    };
  }
}
