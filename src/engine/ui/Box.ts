import { Node } from '../Node';

/** Container for other nodes in scenes. Same as `Node`. */
export class Box extends Node {}
