import { CheckBox } from './CheckBox';

/** One of several choices: a tap selects it, and only another one takes that back. */
export class Radio extends CheckBox {
  constructor() {
    super();
    this.toggle = false;
  }
}
