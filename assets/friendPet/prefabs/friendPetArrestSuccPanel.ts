import { closeHint, model, screen, skin, text } from '../../component';

export default screen('friendPetArrestSuccPanel', [
  model('bgEffect2', 'friendPet/ui/spine/ui_zhuabuchenggong_02', { center: [0, 30], scale: 1.6 }),
  model('playerEffect', 'friendPet/ui/spine/zhuabu_chongwu', { center: [-10, 36] }),
  model('bgEffect', 'friendPet/ui/spine/ui_zhuabuchenggong_01', { center: [0, 190] }),
  skin('nameBg', 'ribbon', {
    center: [0, -370],
    size: [440, 84],
    children: [
      text('playerName', '', { size: [360, 52], y: 4, fontSize: 34, color: '#ffffff', shadow: true }),
    ],
  }),
  closeHint('closeTips', 'foot', ''),
]);
