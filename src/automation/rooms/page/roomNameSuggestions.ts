const roomNameSuggestions = [
  ...["Attic", "Basement", "Bathroom", "Bedroom", "Closet", "Den", "Garage", "Gym", "Hallway", "Kitchen", "Laundry", "Library"],
  ...["Office", "Pantry", "Patio", "Pool", "Porch", "Rack", "Room", "Study", "Theater"],
  ...["Dining", "Downstairs", "Family", "Guest", "Living", "Main", "Media", "Primary", "Upstairs"],
];

const wordStart = (text: string) => text.lastIndexOf(" ") + 1;

export function suggestionsFor(text: string) {
  const lastWord = text.slice(wordStart(text)).toLowerCase();
  return roomNameSuggestions.filter((word) => word.toLowerCase().includes(lastWord) && word.toLowerCase() !== lastWord);
}

/** The word takes the place of the one that is being typed; after a blank it is appended. */
export const withSuggestion = (text: string, word: string) => `${text.slice(0, wordStart(text))}${word}`.trim();
