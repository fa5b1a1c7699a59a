import { scorePage } from '../../scorePage';

export default scorePage('weekly_task_view');
