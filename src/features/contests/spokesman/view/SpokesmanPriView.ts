import { view } from '#framework/view/view';
import { SpokesmanPriViewUI } from '#ui/spokesman/SpokesmanPriView';
import { currentSpokesmanClothes, showSpokesmanPrivileges } from './showSpokesmanPrivileges';

/** Suit that is shown while there is no spokesman. */
const DEFAULT_SUIT = 97;

/** Privileges of the spokesman. */
export class SpokesmanPriView extends view(SpokesmanPriViewUI) {
  protected override onInitUI(): void {
    showSpokesmanPrivileges(this.ui, currentSpokesmanClothes() ?? DEFAULT_SUIT);
  }
}
