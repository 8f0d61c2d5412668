import type { Button } from '#engine/ui/Button';
import { Language } from '#framework/Language';

/**
 * Labels the button of a use dialog: "get" instead of `label` if the player owns none. The click handler is up to the
 * caller.
 */
export function showUseButton(button: Button, owned: number, label: string): void {
  button.label = owned > 0 ? label : Language.BtnText.Obtain;
  button.skin = `ui/kit/${owned > 0 ? 'buttonGold' : 'buttonGreen'}.png`;
}
