import { caption, group, look, model, number } from '../../../component';

export default group('ActView123UpLevelView', { size: [720, 400] }, [
  model('spine', 'resources/spine/newui/ui_shengjila/ui_shengjila', { y: 60, animation: 'ui_shengjila' }),
  caption('tips', '', { size: [600, 48], y: -60, fontSize: 32 }),
  number('num', { y: -130, fontSize: 76, color: look.gold, outline: 5 }),
]);
