import { LONGEST_GUILD_NAME } from '#rules/guild/words';
import { costButton, fullPanel, INNER, iconButton, input, look, text } from '../../../component';
import { BELOW_BOOKS, flagBooks } from '../../flagBooks';

const BOOKS_TOP = 70;
const formTop = BOOKS_TOP + BELOW_BOOKS;
const field = (words: string, y: number) =>
  text('fieldCaption', words, {
    top: formTop + y,
    left: 36,
    size: [INNER - 8, 34],
    align: 'left',
    fontSize: 22,
    color: look.quiet,
  });

export default fullPanel('guildCreationView', '创建联盟', [
  ...flagBooks(BOOKS_TOP),
  field('联盟名称:', 0),
  input('nameEdt', '请输入联盟名称', {
    top: formTop + 40,
    left: 32,
    size: [516, 76],
    maxLength: LONGEST_GUILD_NAME,
  }),
  iconButton('random_name_btn', 'icon/game-die', { top: formTop + 38, right: 32, pictureSize: [60, 60] }),
  field('联盟宣言:', 136),
  input('declarationEdt', '', { top: formTop + 176, left: 32, size: [INNER, 220] }),
  costButton('createBtn', '创建', {
    kind: 'gold',
    bottom: 36,
    center: [0, undefined],
    size: [400, 96],
    fontSize: look.type.heading,
  }),
]);
