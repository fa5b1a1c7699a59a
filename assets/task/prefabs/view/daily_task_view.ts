import { scorePage } from '../../scorePage';

export default scorePage('daily_task_view');
