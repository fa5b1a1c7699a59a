import { caption, cover, fill, group, picture, skin } from '../../../kit';

/** Covers a battle until it has loaded. */
export default cover('battle_loading_view', [
  picture('scene', 'scene/meadow', { center: [0, 0], size: [1280, 1600] }),
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 120 }),
  picture('swords', 'icon/crossed-swords', { center: [0, 60], size: [200, 200] }),
  group('progress', { bottom: 190, center: [0, undefined], size: [520, 30] }, [
    skin('barBack', 'bar_back', fill()),
    group('barRoom', { ...fill(3) }, [
      skin('bar', 'bar_gold', { left: 0, right: '100%', top: 0, bottom: 0 }),
    ]),
    caption('percentText', '', { y: 38, fontSize: 24 }),
  ]),
  caption('tipText', '', {
    bottom: 96,
    center: [0, undefined],
    size: [640, 70],
    fontSize: 26,
    overflow: 'wrap',
  }),
]);
