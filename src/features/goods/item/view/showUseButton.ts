import type { Button } from '#engine/ui/Button';
import { Language } from '#framework/Language';

/** Labels the button that uses an item: with `label`, or with "get" if the player doesn't own the item. */
export function showUseButton(button: Button, owned: number, label: string): void {
  button.label = owned > 0 ? label : Language.BtnText.Obtain;
  button.skin = `ui/kit/${owned > 0 ? 'buttonGold' : 'buttonGreen'}.png`;
}
