import type { Node } from '#engine/Node';

/**
 * Refers to the tap that opened a view, for the behaviour log. `create` refers to the latest tap on a node,
 * `createById` to the tap with this id in the log.
 */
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
