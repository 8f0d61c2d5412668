import { Skinned } from './Skinned';

/** A picture. */
export class Image extends Skinned {}
