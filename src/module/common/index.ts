/** Who speaks for each kind of entity, and who keeps what is given of it. */
import './entites/loader/CurrencyDataLoader';
import './entites/loader/ExpDataLoader';
import './entites/loader/FishDataLoader';
import './entites/loader/HeroArtifactDataLoader';
import './entites/loader/HeroDataLoader';
import './entites/loader/ItemDataLoader';
import './entites/loader/MagicalDataLoader';
import './entites/parser/ExpEntityParser';
import './entites/parser/ItemEntityParser';
import './entites/parser/MoneyEntityParser';
/** Stores open these by their names. */
import './views';
