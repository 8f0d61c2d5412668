import { CheckBox } from './CheckBox';

/** Radio button: only selecting another one of its group deselects it. */
export class Radio extends CheckBox {
  constructor() {
    super();
    this.toggle = false;
  }
}
