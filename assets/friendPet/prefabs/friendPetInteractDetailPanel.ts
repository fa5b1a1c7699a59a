import { closeHint, group, picture, richText, skin } from '../../component';

/** The result of an interaction between pet and master. */
export default group('friendPetInteractDetailPanel', { size: [640, 620] }, [
  skin('resultBg', 'panel', { size: [640, 520], y: 50 }),
  skin('resultStage', 'stage', {
    size: [576, 340],
    y: 108,
    children: [
      picture('resultLight', 'kit/glow_gold', { size: [420, 420] }),
      picture('interactImg', '', { size: [210, 210] }),
    ],
  }),
  skin('tipsBg', 'speech', {
    size: [576, 96],
    y: -128,
    color: '#5f4632',
    children: [richText('interactTips', '', { fontSize: 20, lineHeight: 30, align: 'center' })],
  }),
  closeHint('closeTips', { y: -268 }),
]);
