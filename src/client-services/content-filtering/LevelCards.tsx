/*
 * Offers the four filtering levels as a group of radio cards. The texts and blocked categories
 * come from a fixed table ordered from weakest to strictest, and the component keeps no state: it
 * marks the card matching the given level and reports a pick to its parent.
 */
import Grid from "@mui/material/Grid";
import { BlockedCategories, ContentFilteringOptionCard } from "~/network/routers/content-filtering/ContentFilteringOptionCard";

/**
 * The value is what is compared with the stored level and sent when saving, so it must stay as the
 * service knows it, while the texts are for display. A group heading is optional, as LIGHT has a
 * single list without one. Each names list needs at least one entry, because its first name serves
 * as the React key.
 */
type Level = { value: string; title: string; description: string; blocked: { group?: string; names: string[] }[] };

/** Each includes the protection of those above it. */
const levels: Level[] = [
  {
    value: "BASIC",
    title: "Basic Security Only",
    description: "Enforce SafeSearch protocols and basic security prevention. No content filtering applied",
    blocked: [],
  },
  {
    value: "LIGHT",
    title: "Basic Security + Light Filtering",
    description: "Provides basic security, and adds protection from the following:",
    blocked: [{ names: ["Pornography", "Sexuality/adult material", "Proxy/anonymizer websites"] }],
  },
  {
    value: "MEDIUM",
    title: "Basic Security + Medium Filtering",
    description: "Provides basic security, light filtering, and adds protection from the following:",
    blocked: [
      { group: "Adult-Related Content", names: ["Alcohol and drugs", "Gambling", "Dating", "Weapon sales", "Nudity", "Lingerie/swimsuit"] },
      {
        group: "Illegal/Explicit Websites",
        names: [
          "Child abuse",
          "Discrimination",
          "Drug abuse",
          "Explicit violence",
          "Extremist groups",
          "Hacking",
          "Illegal or unethical",
          "Plagiarism",
        ],
      },
    ],
  },
  {
    value: "STRICT",
    title: "Basic Security + Strict Filtering",
    description: "Provides basic security, medium filtering, and adds protection from the following:",
    blocked: [
      {
        group: "File Sharing and Downloads",
        names: ["Freeware/software download", "File sharing/storage", "Peer-to-peer file sharing", "Streaming media/download"],
      },
      {
        group: "Online Communications",
        names: ["Internet telephony", "Instant messaging", "Social networking", "Web/video chat", "Web-based email"],
      },
      { group: "Other", names: ["Auctions", "Games", "Unrated content"] },
    ],
  },
];

/**
 * Without a level, or with one that is not in the table, no card is selected.
 */
export function LevelCards({ level, onChange }: { level?: string; onChange(level: string): void }) {
  // The rest pattern hands title and description to the card unchanged, so a new text field in the
  // table reaches it as a prop as well. BASIC has an empty blocked list and so shows no
  // categories, and a card lists what its own level adds, not what it takes over from the lower
  // ones.
  return (
    <Grid container spacing={2} role="radiogroup" aria-label="Content Filtering">
      {levels.map(({ value, blocked, ...texts }) => (
        <ContentFilteringOptionCard key={value} {...texts} isSelected={value === level} onSelect={() => onChange(value)}>
          {blocked.map((categories) => (
            <BlockedCategories key={categories.names[0]} {...categories} />
          ))}
        </ContentFilteringOptionCard>
      ))}
    </Grid>
  );
}
