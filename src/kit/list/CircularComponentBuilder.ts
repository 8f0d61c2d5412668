import type { Node } from '#engine/Node';
import { CircularComponent, type CircularItem } from './CircularComponent';

export class CircularComponentBuilder {
  static build(owner: Node, radius: number, item: CircularItem): CircularComponent {
    const wheel = new CircularComponent();
    wheel.owner = owner;
    wheel.radius = radius;
    wheel.item = item;
    wheel.build();
    return wheel;
  }
}
