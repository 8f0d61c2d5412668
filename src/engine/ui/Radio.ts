import { CheckBox } from './CheckBox';

/** Radio button. A tap never deselects it: this happens when another radio button of the group is selected. */
export class Radio extends CheckBox {
  constructor() {
    super();
    this.toggle = false;
  }
}
