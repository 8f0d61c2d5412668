import type { Node } from '#engine/Node';

/** Says which tap opened a view: the latest one of a node, or one that is known by its operation id. */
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
