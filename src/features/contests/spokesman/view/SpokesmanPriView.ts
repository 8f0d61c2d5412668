import { view } from '#framework/view/view';
import { SpokesmanPriViewUI } from '#ui/spokesman/SpokesmanPriView';
import { officeClothes, showPrivileges } from './showPrivileges';

/** Suit that is shown while there is no spokesman. */
const SUIT = 97;

/** Privileges of the spokesman. */
export class SpokesmanPriView extends view(SpokesmanPriViewUI) {
  protected override onInitUI(): void {
    showPrivileges(this.ui, officeClothes() ?? SUIT);
  }
}
