import { Node } from '../Node';

/** Container for other nodes. It is as large as its content unless its size is set. */
export class Box extends Node {}
