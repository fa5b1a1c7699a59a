import { type NodeSpec, use } from '#engine/prefab/build';
import { Sprite } from '#engine/render/Sprite';
import { GMLetterPage } from '#module/gm/items/GMLetterPage';
import { group, INNER, skin, wideList } from '../../component';
import { PAGE_SIZE } from '../page';

/** A texture of cached letters, on a dark ground, as the letters are white. */
const page: NodeSpec = {
  name: 'GMLetterPage',
  size: [INNER, INNER],
  parts: [use(GMLetterPage)],
  children: [
    skin('back', 'veil', { size: [INNER, INNER], color: '#3a2616' }),
    { name: 'letters', size: [INNER - 16, INNER - 16], parts: [use(Sprite)] },
  ],
};

export default group('gm_letters', { size: PAGE_SIZE }, [
  wideList('letters_list', { cell: page, top: 0, bottom: 0 }),
]);
