import { cover, group, model } from '../../../kit';

const TITLE = 'ui_tongguanla_1_01';

/** A party popper and its word. */
export default cover('hangup_section_pass_view', [
  group('middle', { center: [0, 104] }, [model('model', `hangup/spine/${TITLE}/${TITLE}`)]),
]);
