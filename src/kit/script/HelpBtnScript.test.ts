import { expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { Button } from '#engine/ui/Button';
import { HelpBtnScript } from './HelpBtnScript';

const nothing = (): void => {};

it.each<[string, (button: Button) => unknown, boolean]>([
  ['has a help text', (button) => (button.getScript(HelpBtnScript).sysId = 7), true],
  ['has no help text', (button) => (button.getScript(HelpBtnScript).sysId = 0), false],
  ['was never given a help text', nothing, false],
  ['has a click listener', (button) => button.on('click', null, nothing), true],
  ['has a click handler', (button) => (button.clickHandler = nothing), true],
])('sets the visibility of a help button that %s to %s', (_, prepare, shown) => {
  const button = new Button();
  button.addScript(HelpBtnScript);
  stage.addChild(button);
  prepare(button);
  clock.step(16);
  expect(button.visible).toBe(shown);
  button.destroy();
});
