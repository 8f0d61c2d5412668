import { findPerson } from './cast';
import { type IconName, iconArt } from './icons';
import { outlineStroke } from './solids';
import { circle, drawMany, ellipse, group, mix, path, rect, stroke, verticalGradient } from './svg';

/** Hands of a tradesperson who looks over a dialog's upper edge: one on the edge, the other with an object. */
export function hostHands(name: string, skin: string, sleeve: string): string {
  const edge = stroke(mix(skin, '#c9604e', 0.5), 1.4);
  const fingers = drawMany(4, (i) => rect(i * 8.4, Math.abs(i - 1.4) * 1.6, 8.8, 20, 4.4, skin, edge));
  const cuff = rect(-3, 17, 40, 30, 8, verticalGradient(sleeve, sleeve), outlineStroke(sleeve));
  return (
    group(cuff + fingers, { x: 34, y: 152 }) +
    path('M176 190Q178 160 190 142L210 148Q206 172 212 190Z', sleeve, outlineStroke(sleeve)) +
    group(iconArt(findPerson(name)!.holds as IconName).body, { x: 163, y: 66, scale: 0.66 }) +
    circle(198, 138, 12, skin, edge) +
    drawMany(3, (i) => ellipse(190 + i * 7.4, 131 - (i % 2), 4.6, 7.4, skin, edge))
  );
}
