/**
 * Provides fixed sample data: three options, "option-1" to "option-3", and three table rows.
 */
export const options = [1, 2, 3].map((n) => ({ id: `option-${n}`, value: `option-${n}`, label: `Option ${n}` }));

export const rows = [
  { id: "1", name: "Rack switch", room: "Equipment Room", ports: 24 },
  { id: "2", name: "Terrace camera", room: "Terrace", ports: 1 },
  { id: "3", name: "Router", room: "Equipment Room", ports: 4 },
];
