import { toolsButton } from '../../mainButton';

/** On the shelf below the battle. */
export default toolsButton('mainButton', { form: 'shelf' }, [33, 38]);
