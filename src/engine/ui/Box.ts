import { Node } from '../Node';

/** Holds other nodes. */
export class Box extends Node {}
