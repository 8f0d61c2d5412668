import { pet } from './pets';
import { poster } from './posters';
import { type Art, group } from './svg';

/** Poster for sharing a new pet: a cat and a rabbit in front of a partner. */
export function petPoster(): Art {
  const behind = poster(0, { dye: 'mint', person: '101', goods: 'gifts', place: 'garden', motif: 'heart' });
  const cat = pet(0, { kind: 'cat', coat: 'ginger', marking: 'striped', face: 'happy', wear: 'bell' });
  const rabbit = pet(0, { kind: 'rabbit', coat: 'smoke', face: 'happy', wear: 'bow' });
  const pets = group(cat.body, { x: 10, y: 440, scale: 1.16 }) + group(rabbit.body, { x: 300, y: 440, scale: 1.16 });
  return { ...behind, body: behind.body + group(pets, { y: behind.part?.top ?? 0 }) };
}
