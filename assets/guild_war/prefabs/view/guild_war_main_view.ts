import main from './guild_war_main_view_2';

export default { ...main, name: 'guild_war_main_view' };
