/** Who speaks for money and experience, and who keeps what is given of them. */
import './entites/loader/CurrencyDataLoader';
import './entites/loader/ExpDataLoader';
import './entites/parser/ExpEntityParser';
import './entites/parser/MoneyEntityParser';
/** Stores open these by their names. */
import './views';
