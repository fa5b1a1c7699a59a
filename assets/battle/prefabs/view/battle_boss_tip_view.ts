import { cover, fill, group, model, skin } from '../../../kit';

/** Between the bands. */
const OPEN = 880;
const HIGH = 700;
const WIDE = 4000;

/** A dark band with a red edge towards the middle. The view turns the second one round. */
const band = (name: string) =>
  group(name, {}, [
    group('band', { y: (OPEN + HIGH) / 2 }, [
      skin('dark', 'veil', { color: '#160d1c', size: [WIDE, HIGH] }),
      skin('edge', 'veil', { color: '#e3513f', size: [WIDE, 8], y: 4 - HIGH / 2 }),
    ]),
  ]);

/** Something large comes near. */
export default cover('battle_boss_tip_view', [
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 199 }),
  group('content_boss_come', { center: [0, 0] }, [model('bg_effect'), band('bg_spine1'), band('bg_spine2')]),
]);
