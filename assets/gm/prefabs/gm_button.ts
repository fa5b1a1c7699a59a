import { caption, cover, group, skin } from '../../component';
import { pressable } from '../../kit/button';

/** The button that opens the testers' console. It keeps clear of the adventure and its buttons. */
export default cover('gm_button', [
  group('btn_gm', { left: 0, top: 316, size: [80, 80], parts: pressable() }, [
    skin('plate', 'pill', { size: [72, 52], x: -4 }),
    caption('label', 'GM', { size: [64, 40] }),
  ]),
]);
