import { greeting } from '../../../../component/greeting';

export default greeting('greetingView');
