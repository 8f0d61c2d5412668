import { view } from '#framework/view/view';
import { SpokesmanPriViewUI } from '#ui/spokesman/SpokesmanPriView';
import { officeClothes, showPrivileges } from './showPrivileges';

/** Shows the office while nobody holds it. */
const SUIT = 97;

/** What the spokesman has and may do. */
export class SpokesmanPriView extends view(SpokesmanPriViewUI) {
  protected override onInitUI(): void {
    showPrivileges(this.ui, officeClothes() ?? SUIT);
  }
}
