import type { Label } from '#engine/ui/Label';
import type { Panel } from '#engine/ui/Panel';

/** Centres a text vertically in the label's panel. Longer texts can be scrolled. */
export function showCentredText(label: Label, words: string): void {
  label.text = words;
  const panel = label.parent!.parent as Panel;
  label.y = Math.max(0, (panel.height - label.height) / 2);
}
