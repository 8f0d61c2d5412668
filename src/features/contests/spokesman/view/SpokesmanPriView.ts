import { view } from '#framework/view/view';
import { SpokesmanPriViewUI } from '#ui/spokesman/SpokesmanPriView';
import { currentSpokesmanClothes, showSpokesmanPrivileges } from './showSpokesmanPrivileges';

/** Id of the suit (a set of clothes) that the view's figure wears while there is no spokesman. */
const DEFAULT_SUIT = 97;

/** Shows the privileges of the spokesman. */
export class SpokesmanPriView extends view(SpokesmanPriViewUI) {
  protected override onInitUI(): void {
    showSpokesmanPrivileges(this.ui, currentSpokesmanClothes() ?? DEFAULT_SUIT);
  }
}
