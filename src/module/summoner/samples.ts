import { samples } from '#framework/view/samples';
import * as views from './views';

/** The first page that teaches something. */
const LESSON = 9;

export default samples(views, {
  SummonerSkillDetailPanel: () => ({ id: LESSON }),
  SummonerMainPanel: () => ({}),
});
