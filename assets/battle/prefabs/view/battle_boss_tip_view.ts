import { cover, fill, group, model, skin } from '../../../kit';

/** Height of the gap between the bands. */
const GAP_HEIGHT = 880;
const BAND_HEIGHT = 700;
const BAND_WIDTH = 4000;

/** A dark band with a red edge towards the centre. The view rotates the second one by 180°. */
const band = (name: string) =>
  group(name, {}, [
    group('band', { y: (GAP_HEIGHT + BAND_HEIGHT) / 2 }, [
      skin('dark', 'veil', { color: '#160d1c', size: [BAND_WIDTH, BAND_HEIGHT] }),
      skin('edge', 'veil', { color: '#e3513f', size: [BAND_WIDTH, 8], y: 4 - BAND_HEIGHT / 2 }),
    ]),
  ]);

/** Warns that a boss comes. */
export default cover('battle_boss_tip_view', [
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 199 }),
  group('content_boss_come', { center: [0, 0] }, [model('bg_effect'), band('bg_spine1'), band('bg_spine2')]),
]);
