/*
 * Holds the routines that can be installed, with the sections and controls from which a client
 * draws their settings. The first template shows the different kinds of control, two others start
 * with an empty choice, and the last has no settings. These objects are shared: two templates
 * point to the same sections, and the gallery is read on each request. The install step therefore
 * works on a deep copy, and nothing should write to these constants.
 */
import type { Routine, RoutineGalleryItem, RoutineSectionRecord } from "~/automation/routines/routine";

/**
 * Required makes the gallery fields mandatory here, so a template that lacks one does not compile.
 */
type Template = Required<RoutineGalleryItem> & Pick<Routine, "eventTrigger" | "devices"> & { sections: RoutineSectionRecord[] };

/**
 * Values count from 1 in the order of the texts, so inserting a text in the middle changes the
 * meaning of the values stored after it.
 */
const choices = (...texts: string[]) => texts.map((text, index) => ({ value: index + 1, text }));
/**
 * Hall is 1, Kitchen 2, Porch 3, Stairs 4 and Study 5. The starting value "1, 3" of the first
 * template therefore selects Hall and Porch. Choices are stored as text, even a single one.
 */
const lights = choices("Hall", "Kitchen", "Porch", "Stairs", "Study");
/**
 * The drawing must be encoded, because the # of its fill colour would otherwise begin a fragment
 * and cut the data off.
 */
const MOON = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><path d="M20 3a13 13 0 1 0 9 19A11 11 0 0 1 20 3" fill="#5c6bc0"/></svg>')}`;

/**
 * objectLinkId names another control by its id, here the hidden time zone. Renaming that control
 * means changing the link as well.
 */
const withZone = [{ name: "ZONE", objectLinkId: "zone" }];
/**
 * Links to the number control "fade", which starts at 15 and ranges from 10 to 20.
 */
const withFade = [{ name: "FADE", objectLinkId: "fade" }];

/** A control of every kind. */
const goodNight: RoutineSectionRecord[] = [
  {
    label: "Schedule",
    objects: [
      { id: "zone", type: "text", label: "Time zone", value: "Local", hidden: true },
      { id: "time", type: "time", label: "Start time", value: "2230", command: "SET_TIME", extraParameters: withZone },
      { id: "from", type: "date", label: "First day", value: "20260105", command: "SET_FROM" },
      { id: "pause", type: "datetime", label: "Pause until", value: "202601100800", command: "SET_PAUSE", extraParameters: withZone },
      { id: "weekends", type: "checkbox", label: "Also at weekends", value: false, command: "SET_WEEKENDS", extraParameters: withZone },
    ],
  },
  {
    label: "Lights",
    objects: [
      {
        id: "lights",
        type: "list",
        label: "Lights to dim",
        value: "1, 3",
        command: "SET_LIGHTS",
        extraParameters: withFade,
        list: { items: lights, minSelections: 1, maxSelections: 3 },
      },
      { id: "scene", type: "list", label: "Scene", value: "2", command: "SET_SCENE", list: { items: choices("Off", "Night light") } },
      { id: "level", type: "slider", label: "Level", value: 20, resolution: 5, command: "SET_LEVEL", extraParameters: withFade },
      { id: "fade", type: "number", label: "Fade in seconds", value: 15, min: 10, max: 20, command: "SET_FADE" },
      { id: "try", type: "button", label: "Try it now", command: "RUN" },
    ],
  },
  {
    label: "Doors",
    objects: [
      { id: "lock", type: "switch", label: "Lock the doors", value: true, command: "SET_LOCK" },
      { id: "panel", type: "textfield", label: "Panel name", mode: "alphanumeric", value: "Front", command: "SET_PANEL" },
      { id: "code", type: "textfield", label: "Panel code", mode: "password", value: "", command: "SET_CODE" },
    ],
  },
  {
    label: "About",
    objects: [
      { id: "icon", type: "icon", label: "Button", value: MOON },
      { id: "version", type: "text", label: "Version", value: "1.4" },
      { id: "help", type: "url", label: "Help", value: "https://help.velmora.example/routines/good-night" },
    ],
  },
  { label: "Diagnostics", hidden: true, objects: [{ id: "log", type: "switch", label: "Keep a log", value: false, command: "SET_LOG" }] },
];

/** Nothing is chosen at first, so the routine needs attention. */
const chooseLights: RoutineSectionRecord[] = [
  {
    label: "Lights",
    objects: [{ id: "lights", type: "list", label: "Lights", value: "", command: "SET_LIGHTS", list: { items: lights, maxSelections: 5 } }],
  },
];

/**
 * The post route finds a template by fileName and install finds it by displayName, both taking the
 * first match, so both must be unique. A new template whose list control starts empty is reported
 * as incomplete once installed, until something is chosen. One without sections is complete at
 * once.
 */
export const routinesGallery: Template[] = [
  {
    fileName: "good-night.routine",
    displayName: "Good Night",
    description: "Dims the lights and locks the doors at bedtime.",
    category: "Comfort",
    eventTrigger: "Every evening",
    devices: "Hall light,Porch light,Front door lock,Back door lock",
    sections: goodNight,
  },
  {
    fileName: "welcome-home.routine",
    displayName: "Welcome Home",
    description: "Lights the way in when the front door is unlocked.",
    category: "Comfort",
    eventTrigger: "Front door unlocked",
    devices: "Front door lock",
    sections: chooseLights,
  },
  {
    fileName: "away.routine",
    displayName: "Away Lighting",
    description: "Makes the house look lived in while nobody is there.",
    category: "Security",
    eventTrigger: "Alarm armed",
    devices: "Alarm panel",
    sections: chooseLights,
  },
  {
    fileName: "sunrise.routine",
    displayName: "Lights Off at Sunrise",
    description: "Switches off whatever was left on overnight.",
    category: "Energy",
    eventTrigger: "Sunrise",
    devices: "",
    sections: [],
  },
];
