import { Skinned } from './Skinned';

/** Shows a picture file. Its path is the `skin`. */
export class Image extends Skinned {}
