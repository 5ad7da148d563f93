const words = new Map(
  `январь студзень, февраль люты, март сакавік, апрель красавік, май май, июнь чэрвень, июль ліпень,
  август жнівень, сентябрь верасень, октябрь кастрычнік, ноябрь лістапад, декабрь снежань,
  января студзеня, февраля лютага, марта сакавіка, апреля красавіка, июня чэрвеня, июля ліпеня,
  августа жніўня, сентября верасня, октября кастрычніка, ноября лістапада, декабря снежня,
  янв. сту, февр. лют, мар. сак, апр. кра, июн. чэр, июл. ліп, авг. жні, сент. вер, окт. кас, нояб. ліс, дек. сне,
  сек. с, мин. хв, мин хв, ч гадз, дн. сут, нед. тыдз, назад таму,
  день дзень, дня дні, дней дзён, месяца месяцы, месяцев месяцаў, года гады, лет гадоў`
    .split(/,\s+/)
    .map(pair => pair.split(' ') as [string, string]),
)

/**
 * Many browsers know no Belarusian dates and times. Here the language is built like Russian, word by word, so theirs
 * are translated. What is Belarusian already stays.
 */
export const toBelarusian = (russian: string): string =>
  russian.replace(/[а-яё]+\.?/g, word => words.get(word) ?? word)
