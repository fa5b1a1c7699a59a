import { cover, picture } from '../../../kit';

/** One half of the background, from the centre outwards. Code sets its size. */
const half = (name: string) => picture(name, 'scene/meadow', { size: [0, 1600], anchor: [0, 0.5] });

export default cover('BackGroundView', [{ ...half('img_left'), scale: [-1, 1] }, half('img_right')]);
