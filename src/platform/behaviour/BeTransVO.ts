import type { Node } from '#engine/Node';

/** Reference to the tap that opened a view: either the latest tap on a node, or the tap with a known operation id. */
export class BeTransVO {
  private constructor(
    readonly gId: number,
    readonly operationId: string,
  ) {}

  static create(node: Node): BeTransVO {
    return new BeTransVO(node.id, '');
  }

  static createById(operationId: string): BeTransVO {
    return new BeTransVO(0, operationId);
  }
}
